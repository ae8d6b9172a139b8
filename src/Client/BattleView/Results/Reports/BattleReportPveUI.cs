using OrvEngine;

namespace OrvGame;

/// <summary>Who has done how much in the last fight.</summary>
public sealed class BattleReportPveUI : UIPopup
{
    public Button btnClose;
    public Text playerName, playerLv, levelName, fightPowerText;
    public CommonAvatar avatar;

    /// <summary>One for each thing that units are ranked by.</summary>
    public List<Toggle> toggles;
    public LoopList blueGridView;
}
