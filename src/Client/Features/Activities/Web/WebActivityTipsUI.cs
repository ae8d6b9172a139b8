using OrvEngine;

namespace OrvGame;

/// <summary>Tells of the Newcomers' Muster.</summary>
public sealed class WebActivityTipsUI : UIPopup
{
    public Button closeBtn, goBtn;
    public Text tipsTxt;
    public Countdown timeText;
}
