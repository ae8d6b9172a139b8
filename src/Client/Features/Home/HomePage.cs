using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where the player is between battles.</summary>
[MainPage(MainChromeTap.Home)]
public sealed class HomePage : WorldPage
{
    const float CardSeconds = .5f, CardRests = 1, CardScale = .6f;

    // How far the sidebars move up into the place of the chests.
    const float ChestRoom = 242;

    public LevelInfoPanel avatarPanel;
    public HomeChest soilderButton, heroButton;
    public HomePageSidebar leftHomePageSidebar, rightHomePageSidebar;
    public HomeLevelStrip levelStrip;
    public IdleBoxTips idleBoxTips;

    public Button fightBtn, boxButton, buyIdleBtn, chapterBtn, masterChallengeBtn;
    public CommonItemUI1 masterChallengeItem;
    public SceneObject masterChallengeTick;
    public Text masterChallengeItemCountTxt, masterChallengeTargetTxt;

    /// <summary>A new card on its way to the others.</summary>
    public SceneObject receiveCardAniObj;

    /// <summary>The fight around the war chest.</summary>
    public HomeBattleTimeLine TimeLine => World.GetInChildren<HomeBattleTimeLine>()!;

    protected override string Scene =>
        $"Assets/Dunmarch/Scenes/Home/{TableManager.GetThemesResourceByID(MainContainer.Instance.currentTheme)!.AreaBg}.scene";

    /// <summary>The next milestone; 0 while it is not known.</summary>
    public void ShowMasterChallenge(int id, bool isClaimed)
    {
        var target = TableManager.GetMasterChallengeByID(id);
        masterChallengeBtn.Object.Active = target != null;
        if (target == null) return;
        masterChallengeTargetTxt.Value = I18N.T("ui_glory_road_target", "num", target.Level);
        MilestoneReward.Show(target.Reward, masterChallengeItem, masterChallengeItemCountTxt);
        masterChallengeTick.Active = isClaimed;
    }

    /// <summary>Without chests the sidebars stand higher.</summary>
    public void PlaceSidebars(bool belowChests) =>
        leftHomePageSidebar.Lift = rightHomePageSidebar.Lift = belowChests ? 0 : ChestRoom;

    public void FlyCardTo(Vector3 place)
    {
        Tweens.Kill(receiveCardAniObj);
        receiveCardAniObj.Active = true;
        receiveCardAniObj.Rect.AnchoredPosition = Vector2.Zero;
        // So small it rests out of sight behind the bar.
        receiveCardAniObj.Transform.LocalScale = Vector3.One;
        receiveCardAniObj.Transform.TweenScale(CardScale, CardSeconds, owner: receiveCardAniObj);
        Tweens.Sequence(receiveCardAniObj)
            .Append(receiveCardAniObj.Transform.TweenMove(place, CardSeconds, Ease.InOutQuad, receiveCardAniObj))
            .Pause(CardRests).Then(() => receiveCardAniObj.Active = false);
    }

    // Time away is no play.
    protected override void OnPause(bool paused)
    {
        if (!Object.ActiveInTree) return;
        if (paused) UserDataManager.Instance.BookPlayTime();
        else UserDataManager.Instance.ResumePlayTime();
    }
}
