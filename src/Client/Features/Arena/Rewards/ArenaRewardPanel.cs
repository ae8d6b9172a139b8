using OrvEngine;

namespace OrvGame;

/// <summary>What the rings pay: for goals, and for places each day and each season.</summary>
public sealed class ArenaRewardPanel : UIPopup
{
    public Button btnClose, btnArena, btnLegend;
    public ArenaChooseToggleItem arenaChooseItem, legendChooseItem;
    public List<SingleToggleButton> tabs;
    public SceneObject stageRedTipsObj;
    public GoalList stagePage;
    public RewardBands placePage;
    public Text hintText;
}
