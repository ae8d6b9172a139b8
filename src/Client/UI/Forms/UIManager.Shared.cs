using OrvEngine;

namespace OrvGame;

// What the forms share: popups that wait for their turn, toasts, and the one coin bar.
public sealed partial class UIManager
{
    readonly List<(string UiName, object? Data, int Priority)> popuPending = [];
    readonly TopMessages mTopMessages = new();
    readonly Dictionary<string, UIBase> mCacheSubUIs = [];
    readonly HashSet<object> mInputHolders = [];
    CoinUI? mCoinUI;

    /// <summary>Whether a step of the tutorial runs, which no popup may disturb.</summary>
    static bool IsGuiding => Guide.Running != null;

    /// <summary>Opens a popup now if the home page is in front, otherwise when the home page asks for what waits.</summary>
    public SceneObject? ShowPopuWithPendingInMainchrome(string uiName, object? data = null, int priority = 0)
    {
        if (CurrentStackTop.Name == sHomePage && !IsGuiding) return ShowUI(uiName, data);
        var place = popuPending.FindIndex(waiting => waiting.Priority < priority);
        popuPending.Insert(place < 0 ? popuPending.Count : place, (uiName, data, priority));
        return null;
    }

    /// <summary>Opens the most urgent waiting popup, unless something else than the home page is in front.</summary>
    public SceneObject? ShowPengdingPopuInHomePage()
    {
        var isHome = CurrentStackTop.Name == "" || CurrentStackTop.Name == sHomePage;
        if (popuPending.Count == 0 || IsGuiding || !isHome) return null;
        var (uiName, data, _) = popuPending[0];
        popuPending.RemoveAt(0);
        return ShowUI(uiName, data);
    }

    /// <summary>Takes back a popup that waits, for a later one that tells of both. The answer is its data.</summary>
    public object? WithdrawPending(string uiName)
    {
        var place = popuPending.FindIndex(waiting => waiting.UiName == uiName);
        if (place < 0) return null;
        var data = popuPending[place].Data;
        popuPending.RemoveAt(place);
        return data;
    }

    public bool IsHasPopUpUIShow() => CurrentStackTop.Form?.currentUIType.type == UIFormType.PopUp || popuPending.Count > 0;

    public bool IsInPendingInMainchrome(string uiName) => popuPending.Exists(waiting => waiting.UiName == uiName);

    /// <summary>A level-up waits to be shown before everything else.</summary>
    public bool IsHaveLevelUpPendingPopu() => popuPending.Count > 0 && popuPending[0].UiName == typeof(LevelUpUI).FullName;

    /// <summary>Makes a page that lives inside another form; pages of one form take turns.</summary>
    public void RegisterSub(Type type, Transform parent)
    {
        var name = type.FullName!;
        if (mCacheSubUIs.TryGetValue(name, out var known) && known.Alive) return;
        if (TemplateOf(name)?.Instantiate(parent) is not { } made) return;
        made.Active = false;
        var form = mCacheSubUIs[name] = made.GetComponent<UIBase>()!;
        MakeMediator(form, name);
    }

    /// <summary>Shows one of these pages and hides the others.</summary>
    public void ShowSubUI(string uiName, object? data = null)
    {
        foreach (var (name, form) in mCacheSubUIs) form.Object.Active = name == uiName;
        if (mCacheSubUIs.TryGetValue(uiName, out var shown)) Open(shown, data);
    }

    /// <summary>Whether such a page is the one that its form shows.</summary>
    public bool IsSubUIShown<TPage>() where TPage : UIBase =>
        mCacheSubUIs.GetValueOrDefault(typeof(TPage).FullName!) is { Alive: true, Object.ActiveInTree: true };

    /// <summary>Offers to buy what is missing; while nothing can be bought, it is only said.</summary>
    public static void ShowQuickShopUI(ShopQuickParam param)
    {
        if (!Global.IsClosePurchase()) Instance.ShowUI<ShopQuickUI>(param);
        else Toast(param.itemId == GameConstant.ITEM_TYPE_COIN ? "common_tips_02" : "common_tips_03");
    }

    /// <summary>Shows a short message above everything, after those that were there before.</summary>
    public void EnqueueMsg(string msg)
    {
        if (mCanvas != null) mTopMessages.Enqueue(msg, mCanvas.TopMessage.Transform);
    }

    /// <summary>Makes a message outside of that order; its maker shows it.</summary>
    public UITopMessagePopup? BuildMessage(string msg) =>
        mCanvas == null ? null : TopMessages.Make(msg, mCanvas.TopMessage.Transform);

    public void HideCoinUI()
    {
        if (mCoinUI is { Alive: true }) mCoinUI.ActiveFalse();
    }

    // One bar for all forms: whichever is in front has it as its last child.
    void LendCoinBar(UIBase form)
    {
        if (CoinBar() is not { } bar) return;
        bar.Transform.SetParent(form.Transform);
        bar.Transform.SetAsLastSibling();
        bar.ActiveTrue();
        bar.ShowThirdCoinItem(form.showTarnstonesInCoinWindow);
        bar.HideAddBtn(form.hideCoinAdd);
        MediatorOf(bar.GetClassName())?.Open(null);
    }

    // The form that had the bar has closed: the foremost one that is still shown and wants it takes it.
    void HandOnCoinBar()
    {
        if (mCoinUI is not { Alive: true } bar) return;
        foreach (var layer in new[] { transPopUp!, transNormal!, transFixed! })
            foreach (var child in layer.Children.Reverse())
                if (child.Object.Active && child.GetComponent<UIBase>() is { needCoinWindow: true } next)
                {
                    bar.Transform.SetParent(next.Transform);
                    bar.HideAddBtn(next.hideCoinAdd);
                    return;
                }
    }

    CoinUI? CoinBar()
    {
        if (mCoinUI is { Alive: true }) return mCoinUI;
        mCoinUI = TemplateOf(typeof(CoinUI).FullName!)?.Instantiate(transPersist).GetComponent<CoinUI>();
        if (mCoinUI != null) MakeMediator(mCoinUI, mCoinUI.GetClassName());
        return mCoinUI;
    }
}

/// <summary>What the player lacks.</summary>
public sealed record ShopQuickParam(int itemId, long needCount = 0, bool isNeedHideMore = false);
