using OrvEngine;

namespace OrvGame;

/// <summary>Opens, stacks, orders and closes the screens. A form is named by the full name of its class.</summary>
public sealed partial class UIManager : ComponentSingleton<UIManager>
{
    static readonly string sHomePage = typeof(HomePage).FullName!, sPrivacyPanel = typeof(PrivatePolicyPanel).FullName!;

    readonly Dictionary<string, UIBase> mCacheUIs = [];
    readonly Dictionary<string, UIBaseMediator> mMediatorDic = [];
    readonly UIStack mUIStack = new();
    UICanvas? mCanvas;

    /// <summary>A form has opened and is filled; the tutorial looks for its next step then.</summary>
    public static event Action<UIBase>? FormOpened;

    /// <summary>Extent of the interface in world units.</summary>
    public static float WIDTH => Screen.CanvasSize.X / Screen.UnitsPerWorld;

    public static float HEIGHT => Screen.CanvasSize.Y / Screen.UnitsPerWorld;

    /// <summary>The main container gives the root of the interface; no form can be shown before.</summary>
    public RectTransform? canvasTrans
    {
        get => mCanvas?.Object.Rect;
        set => mCanvas = value?.GetComponent<UICanvas>();
    }

    public RectTransform? transRoot => canvasTrans;
    public RectTransform? transFixed => mCanvas?.Fixed.Object.Rect;
    public RectTransform? transPersist => mCanvas?.Persist.Object.Rect;
    public RectTransform? transNormal => mCanvas?.Normal.Object.Rect;
    public RectTransform? transPopUp => mCanvas?.PopUp.Object.Rect;
    public RectTransform? transTopMessage => mCanvas?.TopMessage.Object.Rect;
    public RectTransform? transModal => mCanvas?.ModalWindow.Object.Rect;

    /// <summary>Where the tutorial shows: above the forms, below toasts and all that may ask the player something.</summary>
    public RectTransform? transGuide => mCanvas?.Tutorial.Object.Rect;

    public GuideMask guideMask => mCanvas!.guideMask;

    /// <summary>Where confirmations appear.</summary>
    public RectTransform? transComfirTrans => mCanvas?.Confirmation.Object.Rect;

    /// <summary>A jump has led to the form that opens next.</summary>
    public bool isTaskJumpOtherPage { get; set; }

    public (UIBase? Form, string Name) CurrentStackTop => mUIStack.Top is { } top ? (top.uiBase, top.name) : (null, "");

    /// <summary>Nothing shows but the curtain.</summary>
    public bool IsCurtainDown => mCanvas?.curtain.GetComponent<CanvasGroup>()?.Alpha >= 1;

    /// <summary>Of whatever type it is.</summary>
    public string GetPopUpTopUIName() => CurrentStackTop.Name;

    public int GetTopUISortingOrder() => CurrentStackTop.Form?.GetCurrentRenderSorting() ?? 0;

    public bool IsUIShown(string uiName) => GetShowUIBase(uiName)?.IsActive() ?? false;

    public bool IsUIShown<TForm>() where TForm : UIBase => IsUIShown(typeof(TForm).FullName!);

    public UIBase? GetShowUIBase(string uiName) => mUIStack.Find(uiName)?.uiBase;

    /// <summary>The main chrome is never on the stack, so it has a question of its own.</summary>
    public bool IsMainChromeShow() =>
        mCacheUIs.GetValueOrDefault(typeof(MainChromeUI).FullName!) is { Object.ActiveInTree: true };

    /// <summary>Opens a form, or brings it to the front; null when there is none of that name.</summary>
    public SceneObject? ShowUI(string uiName, object? data = null)
    {
        if (FormOf(uiName) is not { } form) return null;
        Show(form, uiName, data);
        isTaskJumpOtherPage = false;
        return form.Object;
    }

    public SceneObject? ShowUI<TForm>(object? data = null) where TForm : UIBase => ShowUI(typeof(TForm).FullName!, data);

    /// <summary>The same in a later frame when the form has not been made yet.</summary>
    public void ShowUIAsync(string uiName, object? data = null)
    {
        if (mCacheUIs.ContainsKey(uiName)) ShowLoaded();
        else if (TemplateOf(uiName) is { } template) AssetLoader.LoadAssetAsync<Template>(template.Address, _ => ShowLoaded());

        void ShowLoaded()
        {
            if (FormOf(uiName) is { } form) Show(form, uiName, data);
        }
    }

    /// <summary>Closes a form. What it hid stays hidden unless it is asked to show what is in front then.</summary>
    public void CloseUI(string uiName, bool showStackTop = false)
    {
        if (!mCacheUIs.TryGetValue(uiName, out var form)) return;
        MediatorOf(uiName)?.OnClose();
        form.Close();
        Guide.Clear(form);
        form.ActiveFalse();
        mUIStack.Remove(uiName);
        if (showStackTop)
        {
            foreach (var (back, name) in mUIStack.InFront)
            {
                Sort(back);
                back.ActiveTrue();
                ShowMainChromeWith(back);
                MediatorOf(name)?.OnOpendFromStackTop();
                if (back.needCoinWindow) LendCoinBar(back);
            }
            RefreshSoon();
        }
        PlaceMask();
        if (!showStackTop && (form.currentUIType.type == UIFormType.PopUp || uiName == sPrivacyPanel))
            Notify(ApplicationFacade.CLOSE_ONE_POPU_DIALOG, uiName);
        if (form.needCoinWindow) HandOnCoinBar();
    }

    public void CloseUI<TForm>() where TForm : UIBase => CloseUI(typeof(TForm).FullName!);

    /// <summary>Clears the way to a page of the main chrome, which by itself hides only the form in front.</summary>
    public void CloseWindowsAndPopups()
    {
        foreach (var open in mUIStack.WindowsAndPopups)
            if (mUIStack.Find(open.name) != null) CloseUI(open.name);
    }

    /// <summary>Takes the form in front away without a word to it, for those who put another one into its place.</summary>
    public void CloseCurrentUI(bool removeFormStack)
    {
        if (mUIStack.Top is not { } top) return;
        top.uiBase.ActiveFalse();
        if (removeFormStack) mUIStack.Remove(top.name);
        PlaceMask();
    }

    /// <summary>A tap beside a popup closes it, if it lets itself be closed so. Whoever is typing only ends that.</summary>
    public void CloseCurrentUIByClickBlackBg()
    {
        if (Input.TextTarget is { } typing) typing.EndTyping();
        else if (mUIStack.Top is { type: UIFormType.PopUp, uiBase.canCloseByClickBlackBgWhenPopu: true } top) CloseUI(top.name);
    }

    /// <summary>Hides at once that another place is being made; it rises by itself if nobody raises it.</summary>
    public void DropCurtain()
    {
        if (Curtain is not { } curtain) return;
        curtain.RealTime = true;
        curtain.Play("drop");
    }

    /// <summary>The place stands.</summary>
    public void RaiseCurtain()
    {
        if (Curtain is { Current.Name: "drop" } curtain) curtain.Play("rise");
    }

    public void ShowLoading() => ShowUI<CommonLoadingUI>();

    public void HideLoading() => CloseUI<CommonLoadingUI>();

    public void Show1ButtonTips(string title, string content, Action? onOK, bool isCloseBg) =>
        ShowConfirmation(new(content, title, ConfirmationVO.ButtonMask.Right, null, onOK) { closeClickBg = isCloseBg });

    public void Show2ButtonTips(string title, string content, Action? onOK, Action? onCancel) =>
        ShowConfirmation(new(content, title, ConfirmationVO.ButtonMask.Both, onCancel, onOK)
        {
            closeClickBg = false,
        });

    /// <summary>The interface hears nothing at all until everybody who has closed its input has opened it again.</summary>
    public void CloseUIInput(object holder)
    {
        mInputHolders.Add(holder);
        PointerEvents.Enabled = false;
    }

    public void OpenUIInput(object holder)
    {
        mInputHolders.Remove(holder);
        PointerEvents.Enabled = mInputHolders.Count == 0;
    }

    /// <summary>For whoever goes away, perhaps with the whole game: opens the input if it holds it.</summary>
    public static void ReleaseInput(object holder)
    {
        if (!IsNull() && Instance.mInputHolders.Contains(holder)) Instance.OpenUIInput(holder);
    }

    /// <summary>Only popups and what lies above them hear touches.</summary>
    public void CloseBattleUIInput() => SetBattleUIInput(false);

    public void OpenBattleUIInput() => SetBattleUIInput(true);

    public void OpenMultiTouch() => Input.MultiTouch = true;

    public void CloseMultiTouch() => Input.MultiTouch = false;

    /// <summary>Forgets the forms that were made: each is made anew when it is next asked for.</summary>
    public void Clear()
    {
        foreach (var name in mCacheUIs.Keys) mUIStack.Remove(name);
        foreach (var mediator in mMediatorDic.Values) ApplicationFacade.Instance.RemoveMediator(mediator.MediatorName);
        foreach (var form in mCacheUIs.Values.Concat(mCacheSubUIs.Values).Append(mCoinUI))
            if (form is { Alive: true }) form.Object.Destroy();
        mCacheUIs.Clear();
        mCacheSubUIs.Clear();
        mMediatorDic.Clear();
        mCoinUI = null;
        PlaceMask();
    }

    /// <summary>Forgets one form, open or not, with the pages inside it.</summary>
    public void Forget(string uiName)
    {
        if (!mCacheUIs.Remove(uiName, out var form)) return;
        mUIStack.Remove(uiName);
        if (mCoinUI is { Alive: true } bar && bar.Transform.Parent == form.Transform) bar.Transform.SetParent(transPersist);
        foreach (var lost in mMediatorDic.Where(known => IsWithin(known.Value.Form.Transform)).ToArray())
        {
            ApplicationFacade.Instance.RemoveMediator(lost.Value.MediatorName);
            mMediatorDic.Remove(lost.Key);
        }
        form.Object.DestroyNow();

        bool IsWithin(Transform? at) => at != null && (at == form.Transform || IsWithin(at.Parent));
    }

    protected override void OnDestroyed()
    {
        PointerEvents.Enabled = true;
        base.OnDestroyed();
    }

    static void ShowConfirmation(ConfirmationVO vo) =>
        Notify(ApplicationFacade.SHOW_CONFIRMATION, vo);

    ClipPlayer? Curtain => mCanvas?.curtain.GetComponent<ClipPlayer>();

    static Template? TemplateOf(string uiName)
    {
        var template = Templates.OfView(uiName[(uiName.LastIndexOf('.') + 1)..]);
        if (template == null) Log.Error($"There is no form {uiName}.");
        return template;
    }

    static Type? MediatorClassOf(Type form)
    {
        var ofForm = typeof(UIBaseMediator<>).MakeGenericType(form);
        var named = form.Assembly.GetType(form.FullName + "Mediator");
        if (named == null && form.Assembly.GetTypes().FirstOrDefault(ofForm.IsAssignableFrom) is { IsAbstract: false } other)
            Log.Error($"{other.Name} must be named {form.Name}Mediator, or its form opens without it.");
        return named;
    }

    UIBaseMediator? MediatorOf(string uiName) => mMediatorDic.GetValueOrDefault(uiName);

    void Show(UIBase form, string uiName, object? data)
    {
        var type = form.currentUIType.type;
        mUIStack.Remove(uiName);
        if (type != UIFormType.FixedParent)
        {
            var top = mUIStack.Top;
            foreach (var hidden in mUIStack.HiddenBy(type)) hidden.uiBase.ActiveFalse();
            if (type == UIFormType.Window && top?.type == UIFormType.Fixed) CloseUI<MainChromeUI>();
            mUIStack.Push(new(form, uiName));
        }
        form.SetData(data);
        Sort(form);
        form.ActiveTrue();
        if (form.needCoinWindow) LendCoinBar(form);
        if (type != UIFormType.Persist)
        {
            ShowMainChromeWith(form);
            PlaceMask();
        }
        Open(form, data);
    }

    void Open(UIBase form, object? data)
    {
        MediatorOf(form.GetClassName())?.Open(data);
        if (form.IsActive()) FormOpened?.Invoke(form);
    }

    // The hub pages stand on the main chrome.
    void ShowMainChromeWith(UIBase form)
    {
        if (form.currentUIType.type == UIFormType.Fixed && !IsMainChromeShow()) ShowUI<MainChromeUI>();
    }

    void PlaceMask()
    {
        // A form without a mask shares that of the one below.
        if (mUIStack.InFront.LastOrDefault(open => open.uiBase.currentUIType.lucenyType != UIFormLucenyType.None) is { } top)
            UIBgMaskManager.Instance.SetMaskBg(top.uiBase);
        else UIBgMaskManager.Instance.RemoveMaskBg();
    }

    // Toasts and modal forms keep the order that they were made with.
    void Sort(UIBase form)
    {
        if (form.currentUIType.type is UIFormType.TopMessage or UIFormType.ModalWindow) return;
        form.Object.GetOrAddComponent<Canvas>().SortingOrder = mUIStack.OrderFor(form);
    }

    UIBase? FormOf(string uiName)
    {
        if (mCacheUIs.TryGetValue(uiName, out var known)) return known;
        if (mCanvas == null || TemplateOf(uiName) is not { } template) return null;
        var made = template.Instantiate(transRoot);
        if (made.GetComponent<UIBase>() is not { } form)
        {
            made.DestroyNow();
            return null;
        }
        var type = form.currentUIType.type;
        made.Transform.SetParent(LayerOf(type));
        var canvas = made.GetOrAddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = UIStack.GetBaseOrder(type);
        made.Active = false;
        mCacheUIs[uiName] = form;
        MakeMediator(form, uiName);
        return form;
    }

    void MakeMediator(UIBase form, string uiName)
    {
        if (MediatorClassOf(form.GetType()) is not { } found) return;
        var mediator = (UIBaseMediator)Activator.CreateInstance(found)!;
        mediator.Form = form;
        mMediatorDic[uiName] = mediator;
        ApplicationFacade.Instance.RegisterMediator(mediator);
    }

    RectTransform LayerOf(UIFormType type) => type switch
    {
        UIFormType.Fixed => transFixed!,
        UIFormType.FixedParent or UIFormType.Persist => transPersist!,
        UIFormType.PopUp => transPopUp!,
        UIFormType.TopMessage => transTopMessage!,
        UIFormType.ModalWindow => transModal!,
        _ => transNormal!,
    };

    void SetBattleUIInput(bool takesTouches)
    {
        if (mCanvas is not { } canvas) return;
        foreach (var layer in new[] { canvas.Fixed, canvas.Persist, canvas.Normal, canvas.TopMessage })
            layer.TakesTouches = takesTouches;
    }
}
