using OrvEngine;

namespace OrvGame;

/// <summary>Five stars, and where they lead: all five to the store's page, fewer to a mail.</summary>
public abstract class RatingPanel : UIPopup
{
    public const int MostStars = 5;

    public List<Image> starts;
    public Button btnSubmit, btnFeedback, btnClose;

    public void ShowStars(int count, bool leadsToStore)
    {
        foreach (var (i, star) in starts.Index()) star.Grey = i >= count;
        btnSubmit.ShowWithFrame(leadsToStore);
        btnFeedback.ShowWithFrame(!leadsToStore);
    }

    public void Submit()
    {
        CloseUI();
        NativeManager.OpenNativeRate();
    }

    public void SendFeedback()
    {
        CloseUI();
        NativeManager.SendEmail(PlayerProxy.Instance.UserId);
    }
}
