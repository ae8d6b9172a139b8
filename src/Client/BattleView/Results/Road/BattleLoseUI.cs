using OrvEngine;

namespace OrvGame;

/// <summary>A stage is lost, but not for nothing.</summary>
public sealed class BattleLoseUI : ResultSheet
{
    public Button retryBtn, rvBtn;

    /// <summary>The lost fight can be tried again, or paid once more.</summary>
    public SceneObject retryObject, rvObject;
    public Text rewardToLimitTxt;
    public AdviceList faileGuideContent;
}
