using OrvEngine;

namespace OrvGame;

/// <summary>The page of an event that rewards what is spent.</summary>
public sealed class CumulativePayPanelUI : UISubPage
{
    public Image bg, heapImg;
    public Button tipsBtn;
    public Countdown countDownTxt;
    public LoopList packageListView;
    public Text titleTxt, payTitleTxt;
}
