using OrvEngine;

namespace OrvGame;

/// <summary>Which layer a form lies in, and how it treats the forms below.</summary>
public enum UIFormType { Fixed, FixedParent, Persist, Window, PopUp, TopMessage, ModalWindow }

/// <summary>What lies behind a form.</summary>
public enum UIFormLucenyType { None, Lucency, Translucence, ImPenetrable, Pentrate }

public sealed class UIType
{
    public UIFormType type { get; set; } = UIFormType.Window;

    public UIFormLucenyType lucenyType { get; set; } = UIFormLucenyType.Lucency;
}

/// <summary>A screen or dialog: what its template shows, and small setters. Its mediator decides.</summary>
public abstract class UIBase : Component
{
    public UIType currentUIType { get; } = new();

    /// <summary>Shows the shared coin bar while it is on top.</summary>
    public bool needCoinWindow { get; set; }

    public bool hideCoinAdd { get; set; }

    public bool showTarnstonesInCoinWindow { get; set; }

    public bool canCloseByClickBlackBgWhenPopu { get; set; } = true;

    /// <summary>For a form that nobody comes back to: asks the player before the way to the shop closes it.</summary>
    public Action<Action>? AskToLeave { get; set; }

    public bool IsSendCloseNotify { get; set; } = true;

    public object? uiData { get; private set; }

    public virtual void ActiveTrue() => Object.Active = true;

    public virtual void ActiveFalse() => Object.Active = false;

    public virtual bool IsActive() => Object.Active;

    public virtual void SetData(object? data)
    {
        uiData = data;
        Notify(ApplicationFacade.FLUSH_UI_NOTIFICATION, this);
    }

    public virtual object? GetData() => uiData;

    /// <summary>Runs while the form closes.</summary>
    public virtual void Close() { }

    /// <summary>The name that forms are opened by.</summary>
    public string GetClassName() => GetType().FullName!;

    public void CloseUI() => UIManager.Instance.CloseUI(GetClassName(), showStackTop: false);

    /// <summary>Closes a screen, and shows the one that it has hidden.</summary>
    public void CloseToPrevious() => UIManager.Instance.CloseUI(GetClassName(), showStackTop: true);

    /// <summary>Closes a screen, and shows the main page that the player came from.</summary>
    public void CloseToMain()
    {
        CloseUI();
        MainContainer.Instance.ShowMainContainer(MainChromeTap.None);
    }

    public int GetCurrentRenderSorting() => GetComponent<Canvas>()?.SortingOrder ?? 0;

    protected override void OnEnabled()
    {
        if (GetComponent<Canvas>() is { } canvas) canvas.OverrideSorting = true;
    }
}
