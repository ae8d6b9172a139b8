namespace OrvGame;

/// <summary>A form that lies over the others and darkens them. Most dialogs are.</summary>
public abstract class UIPopup : UIBase
{
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
