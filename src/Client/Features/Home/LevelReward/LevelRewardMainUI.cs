using OrvEngine;

namespace OrvGame;

/// <summary>The Road of Renown: all levels of the player from the bottom up, with their rewards.</summary>
public sealed class LevelRewardMainUI : UIBase
{
    public LoopList listView;
    public Button tipsBtn, backBtn, moveUpBtn, moveDownBtn, atkAttributeBtn, defAttributeBtn, hpAttributeBtn;
    public Text atkValueTxt, defValueTxt, healthValueTxt, powerValueTxt;

    /// <summary>The bubble with the next great reward that cannot be seen yet.</summary>
    public Button tipRewardBtn;
    public CommonItemUI1 tipItemUI;
    public Text tipRewardLevelText;

    // Beyond these a row counts as out of sight. They are asked half a row before the list rests, so each way has its own.
    public Transform upPointUp, upPointDown, downPointUp, downPointDown;

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;

    [SideButton("level_reward")]
    static SideFunction SideButton() => new(() =>
    {
        if (PlayerLevelDataManager.Instance.IsLoadedClaimedInfo) Open();
        else PlayerLevelDataProxy.Instance.C2S_ClaimedPlayerLevelInfo(Open, activeLoading: true);
    })
    {
        UnlockKey = "level_reward", IsOpen = () => PlayerLevelDataManager.Instance.IsRequested, Tracking = "home_level_reward",
    };

    static void Open()
    {
        MainContainer.Instance.HideMainContainer();
        UIManager.Instance.ShowUI<LevelRewardMainUI>();
    }
}
