using OrvEngine;

namespace OrvGame;

/// <summary>What the rings pay: for goals, and for places each day and each season.</summary>
public sealed class ArenaRewardPanel : UIBase
{
    public Button btnClose, btnArena, btnLegend;
    public ArenaChooseToggleItem arenaChooseItem, legendChooseItem;
    public List<SingleToggleButton> tabs;
    public SceneObject stageRedTipsObj;
    public GoalList stagePage;
    public RewardBands placePage;
    public Text hintText;

    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
}
