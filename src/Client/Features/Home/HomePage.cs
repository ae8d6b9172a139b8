using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Where the player is between battles. The world behind it comes and goes with it.</summary>
public sealed class HomePage : UIBase
{
    const string Scene = "Assets/Dunmarch/Scenes/home.unity";
    const float CardSeconds = .5f, CardRests = 1, CardScale = .6f;

    public LevelInfoPanel avatarPanel;
    public HomeChest soilderButton, heroButton;
    public HomePageSidebar leftHomePageSidebar, rightHomePageSidebar;
    public HomeLevelStrip levelStrip;
    public IdleBoxTips idleBoxTips;

    public Button fightBtn, boxButton, buyIdleBtn, chapterBtn, masterChallengeBtn;
    public CommonItemUI1 masterChallengeItem;
    public Text masterChallengeItemCountTxt, masterChallengeTargetTxt;

    /// <summary>A new card on its way to the others.</summary>
    public SceneObject receiveCardAniObj;

    SceneObject? mScene;

    /// <summary>The fight around the war chest.</summary>
    public HomeBattleTimeLine TimeLine => mScene!.GetComponent<HomeBattleTimeLine>()!;

    /// <summary>The next milestone; 0 while it is not known.</summary>
    public void ShowMasterChallenge(int id)
    {
        var target = TableManager.GetMasterChallengeByID(id);
        masterChallengeBtn.Object.Active = target != null;
        if (target == null) return;
        masterChallengeTargetTxt.Value = "Lv." + target.Level;
        MilestoneReward.Show(target.Reward, masterChallengeItem, masterChallengeItemCountTxt);
    }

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

    // Nothing may darken the world.
    protected override void OnCreated() =>
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.Fixed, UIFormLucenyType.Lucency);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (mScene == null)
        {
            mScene = AssetLoader.LoadAsset<Template>(Scene)!.Instantiate();
            Scenes.Keep(mScene);
        }
        mScene.Active = true;
    }

    protected override void OnDisabled() => mScene!.Active = false;

    protected override void OnDestroyed() => mScene?.Destroy();

    // Time away is no play.
    protected override void OnPause(bool paused)
    {
        if (!Object.ActiveInTree) return;
        if (paused) UserDataManager.Instance.BookPlayTime();
        else UserDataManager.Instance.ResumePlayTime();
    }
}
