namespace OrvGame;

/// <summary>Drives one form: wires its controls once, fills it when it opens, and hears notifications while it shows.</summary>
/// <remarks>The form manager makes it. Its class is named like the form's, with "Mediator" appended.</remarks>
public abstract class UIBaseMediator : Mediator
{
    int mAskedAt;

    internal UIBase Form { get; set; }

    private protected object? OpenedWith { get; private set; }

    /// <summary>The form is just being shown, so lists begin at their top. Later they stay where the player has left them.</summary>
    protected bool IsOpening { get; private set; }

    protected override bool IsListening => Form is { Alive: true, Object.ActiveInTree: true };

    /// <summary>The screen that hid the form has closed, and it is seen again.</summary>
    public virtual void OnOpendFromStackTop() { }

    public virtual void OnClose() { }

    internal void Open(object? data)
    {
        OpenedWith = data;
        (mAskedAt, IsOpening) = (UIManager.Instance.Renewals, true);
        OnOpened();
        if (Form.IsActive()) Refresh();
        IsOpening = false;
    }

    /// <summary>Brings a form that shows in step with the server, once after each login and at each new day.</summary>
    internal void KeepInStep()
    {
        if (!IsListening) return;
        Refresh();
        if (mAskedAt == UIManager.Instance.Renewals) return;
        mAskedAt = UIManager.Instance.Renewals;
        StagedRequests.Send(Ask);
    }

    /// <summary>Each time the form is shown, before <see cref="Refresh"/>: its entrance, its first tab, empty fields.</summary>
    protected virtual void OnOpened() { }

    /// <summary>
    /// Shows what the client knows. It also runs whenever that may have changed unseen (a lost answer, a new day, a form above),
    /// so it leaves alone what the player has chosen, typed and scrolled to, and plays no entrance.
    /// </summary>
    protected virtual void Refresh() { }

    /// <summary>Asks the server again for what only this form shows. Each answer is followed by <see cref="Refresh"/>.</summary>
    protected virtual void Ask() { }

    /// <summary>Puts newer data in the place of those that the form was opened with.</summary>
    private protected void Replace(object? data) => OpenedWith = data;
}

/// <summary>The mediator of a form of this class.</summary>
public abstract class UIBaseMediator<TForm> : UIBaseMediator where TForm : UIBase
{
    protected TForm View => (TForm)Form;
}

/// <summary>The mediator of a form that is opened with data.</summary>
public abstract class UIBaseMediator<TForm, TData> : UIBaseMediator<TForm> where TForm : UIBase
{
    /// <summary>What the form was last opened with, or has learnt since by <see cref="UIBaseMediator.Ask"/>.</summary>
    protected TData Data
    {
        get => (TData)OpenedWith!;
        set => Replace(value);
    }
}
