using OrvSDK;

namespace OrvGame;

/// <summary>Drives one form: wires its controls once, fills it when it opens, and hears notifications while it shows.</summary>
/// <remarks>The form manager makes it. Its class is named like the form's, with "Mediator" appended.</remarks>
public abstract class UIBaseMediator : Mediator
{
    internal UIBase Form { get; set; }

    private protected object? OpenedWith { get; private set; }

    protected override bool IsListening => Form is { Alive: true, Object.ActiveInTree: true };

    /// <summary>The form above has closed and this one is in front again.</summary>
    public virtual void OnOpendFromStackTop() { }

    public virtual void OnClose() { }

    internal void Open(object? data)
    {
        OpenedWith = data;
        OnOpened();
    }

    /// <summary>Each time the form is shown.</summary>
    protected virtual void OnOpened() { }
}

/// <summary>The mediator of a form of this class.</summary>
public abstract class UIBaseMediator<TForm> : UIBaseMediator where TForm : UIBase
{
    protected TForm View => (TForm)Form;
}

/// <summary>The mediator of a form that is opened with data.</summary>
public abstract class UIBaseMediator<TForm, TData> : UIBaseMediator<TForm> where TForm : UIBase
{
    /// <summary>What the form was last opened with.</summary>
    protected TData Data => (TData)OpenedWith!;
}
