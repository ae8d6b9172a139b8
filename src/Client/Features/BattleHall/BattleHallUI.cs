using OrvEngine;

namespace OrvGame;

/// <summary>The Hall of Banners: two flags, three attributes, the fires of morale and the drum that lights them.</summary>
public sealed class BattleHallUI : UIBase
{
    public Button backBtn, blueFlagBtn, redFlagBtn, inspireBtn, tipsBtn;
    public HallFlagPanel blueFlag, redFlag;
    public Text leftInspireTimesTxt;
    public HallMorale morale;
}
