using OrvEngine;

namespace OrvGame;

/// <summary>The board's tasks of the day and of the week.</summary>
public sealed class DiceBoardTaskUI : UIPopup
{
    public Button closeBtn;
    public SingleToggleButton dailyBtn, weekBtn;
    public LoopList scrollContent;
}
