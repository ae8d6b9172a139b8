using OrvEngine;

namespace OrvGame;

/// <summary>Shows a rating that has been given elsewhere; its data is the number of stars.</summary>
public sealed class RateUsSubmit : RatingPanel
{
    public Button btnCancel;
    public Text txtSubmit;
}

/// <summary>Offers the way that fits the rating.</summary>
public sealed class RateUsSubmitMediator : UIBaseMediator<RateUsSubmit>
{
    public override void OnRegister()
    {
        View.btnClose.OnClickWithSound(View.CloseUI);
        View.btnCancel.OnClickWithSound(View.CloseUI);
        View.btnSubmit.OnClickWithSound(View.Submit);
        View.btnFeedback.OnClickWithSound(View.SendFeedback);
    }

    protected override void OnOpened()
    {
        var stars = View.uiData as int? ?? RatingPanel.MostStars;
        View.ShowStars(stars, leadsToStore: stars == RatingPanel.MostStars);
        View.txtSubmit.Value = I18N.T(stars == RatingPanel.MostStars ? "ui_rate_desc_04" : "ui_rate_desc_06");
    }
}
