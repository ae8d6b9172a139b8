using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>What a won battle has paid, and which soldier the road brings next.</summary>
public sealed class BattleVictoryUI : UIBase
{
    // How far the rewards move down when they have the panel for themselves.
    const float OwnRoom = 130;

    public Button nextBtn, rvBtn, battleDetailsBtn;

    /// <summary>Tells what a march was.</summary>
    public Button vipIntroBtn;
    public Text txtTitle;
    public LandingItems rewards;
    public SceneObject rvObject, detailsObject, unlockSoldierTips, soldierLock, cardStars;
    public Image tipsBgImg, cardFrame, raceImg;
    public RawImage cardImg;
    public Text unlockName, completeLevel, currentLevel;
    public Slider levelProgress;

    Vector2 mRewardsPlace;

    /// <summary>With or without a soldier to look forward to.</summary>
    public void ShowNotice(bool visible)
    {
        unlockSoldierTips.Active = visible;
        rewards.Object.Rect.AnchoredPosition = mRewardsPlace - new Vector2(0, visible ? 0 : OwnRoom);
    }

    protected override void OnCreated()
    {
        // Its own shade leaves the winners in the light.
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.Lucency);
        canCloseByClickBlackBgWhenPopu = false;
        cardStars.Active = false;
        mRewardsPlace = rewards.Object.Rect.AnchoredPosition;
    }
}
