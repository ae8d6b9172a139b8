using OrvEngine;

namespace OrvGame;

/// <summary>A battle is lost, but not for nothing.</summary>
public sealed class BattleLoseUI : UIBase
{
    public Button nextBtn, retryBtn, battleDetailsBtn;
    public LandingItems rewards;
    public Text rewardToLimitTxt;

    protected override void OnCreated()
    {
        (currentUIType.type, currentUIType.lucenyType) = (UIFormType.PopUp, UIFormLucenyType.ImPenetrable);
        canCloseByClickBlackBgWhenPopu = false;
    }
}
