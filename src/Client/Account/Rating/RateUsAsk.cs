using OrvEngine;

namespace OrvGame;

/// <summary>Asks how many stars the game deserves. Its data is true when the player has not opened it.</summary>
public sealed class RateUsAsk : RatingPanel
{
    public Text textHelp;
}

/// <summary>Lights the chosen stars, and reports how the player has left.</summary>
public sealed class RateUsAskMediator : UIBaseMediator<RateUsAsk>
{
    int starsNum;

    public override void OnRegister()
    {
        foreach (var (i, star) in View.starts.Index()) star.OnClickWithSound(() => Choose(i + 1));
        View.btnSubmit.OnClickWithSound(() => Leave(View.Submit, starsNum));
        View.btnFeedback.OnClickWithSound(() => Leave(View.SendFeedback, starsNum));
        View.btnClose.OnClickWithSound(() => Leave(View.CloseUI, stars: 0));
    }

    protected override void OnOpened() => Choose(RatingPanel.MostStars);

    void Choose(int stars)
    {
        starsNum = stars;
        var leadsToStore = stars == RatingPanel.MostStars || Global.IsVerifiedVersion();
        View.ShowStars(stars, leadsToStore);
        View.textHelp.Value = I18N.T(leadsToStore ? "ui_rate_desc_04_store" : "ui_rate_desc_06");
    }

    void Leave(Action way, int stars)
    {
        var isForced = View.uiData is true;
        way();
        TrackingManager.Instance.TrackUserRate(isForced ? 1 : 0, stars);
    }
}
