using OrvEngine;

namespace OrvGame;

/// <summary>A battle is lost, but not for nothing.</summary>
public sealed class BattleLoseUI : UIPopup
{
    public Button nextBtn, retryBtn, rvBtn, battleDetailsBtn;

    /// <summary>The lost fight can be tried again, or paid once more.</summary>
    public SceneObject retryObject, rvObject;
    public LandingItems rewards;
    public Text rewardToLimitTxt;

    /// <summary>What would help the next time.</summary>
    public SceneObject faileGuideContent;
    public List<BattleLoseItem> loseFailedGuideContent;

    protected override void OnCreated()
    {
        base.OnCreated();
        canCloseByClickBlackBgWhenPopu = false;
    }
}

/// <summary>One piece of advice. A tap leads to where it can be followed.</summary>
public sealed class BattleLoseItem : Component
{
    public Button adviceBtn;
    public Image iconImg;
    public Text nameText;

    public void Init(int failedGuideID)
    {
        if (TableManager.GetImproveWaysByID(failedGuideID) is not { } way) return;
        nameText.Value = I18N.T(way.NameDec);
        ViewHelper.ChangeSpriteTexture(iconImg, way.Icon);
    }
}
