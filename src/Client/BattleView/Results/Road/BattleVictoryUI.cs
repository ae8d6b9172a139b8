using OrvEngine;

namespace OrvGame;

/// <summary>What a won stage has paid, and which soldier the road brings next.</summary>
public sealed class BattleVictoryUI : ResultSheet
{
    public Button rvBtn;

    /// <summary>Tells what a march was.</summary>
    public Button vipIntroBtn;
    public SceneObject rvObject, detailsObject, unlockSoldierTips, soldierLock, cardStars;
    public Image tipsBgImg, cardFrame, raceImg;
    public RawImage cardImg;
    public Text unlockName, completeLevel, currentLevel, roadEndText;
    public Slider levelProgress;

    /// <summary>In place of the next soldier when a stage has stopped a march.</summary>
    public AdviceList faileGuideContent;

    protected override void OnCreated()
    {
        base.OnCreated();
        cardStars.Active = false;
    }
}
