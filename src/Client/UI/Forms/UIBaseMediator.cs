using OrvSDK;

namespace OrvGame;

/// <summary>Drives one form: wires its controls once, fills it when it opens, and hears notifications while it shows.</summary>
public abstract class UIBaseMediator(string name, UIBase form) : Mediator(name, form)
{
    protected UIBase Form => (UIBase)ViewComponent!;

    public override void HandleNotification(Notification notification)
    {
        if (Form is { Alive: true, Object.ActiveInTree: true }) HandleNotificationWhenShowing(notification);
    }

    /// <summary>Each time the form is shown.</summary>
    public virtual void OnOpened(object? data) => FormOpened?.Invoke(Form);

    /// <summary>The form above has closed and this one is in front again.</summary>
    public virtual void OnOpendFromStackTop() { }

    public virtual void HandleNotificationWhenShowing(Notification notification) { }

    public virtual void OnClose() { }

    /// <summary>For whoever must know that a form has opened, such as a tutorial.</summary>
    public static event Action<UIBase>? FormOpened;
}

/// <summary>The same for a form of a known class.</summary>
public abstract class UIBaseMediator<TForm>(string name, UIBase form) : UIBaseMediator(name, form) where TForm : UIBase
{
    protected TForm View => (TForm)Form;
}
