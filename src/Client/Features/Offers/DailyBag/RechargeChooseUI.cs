using OrvEngine;

namespace OrvGame;

/// <summary>The soldiers that a reward of the daily bag can be.</summary>
public sealed class RechargeChooseUI : UIPopup
{
    public Button closeImage, confirmBtn;
    public LoopGrid ScrollRect;
}
