namespace OrvGame;

/// <summary>A form that lies inside another one, where it takes turns with other pages.</summary>
public abstract class UISubPage : UIBase
{
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Pentrate);
}
