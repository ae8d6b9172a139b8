namespace OrvGame;

/// <summary>A form that lies inside the special offers.</summary>
public abstract class OfferForm : UIBase
{
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Pentrate);
}
