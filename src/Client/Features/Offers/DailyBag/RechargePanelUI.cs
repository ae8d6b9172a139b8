/*
 * Holds the widgets of the daily bag page for its free gift, its gift on sale and its two soldier
 * rewards; RechargePanelUIMediator wires the buttons and fills the rest from the server's data.
 */
using OrvEngine;

namespace OrvGame;

/// <summary>The page of the daily bag.</summary>
public sealed class RechargePanelUI : UISubPage
{
    public Countdown resetTimeTxt;
    public Button tipsBtn, freeReceiveBtn, chargeBtn, thirdReceiveBtn, thirdChangeBtn, fifthReceiveBtn, fifthChangeBtn;
    public Text chargeTimesTips, chargeTxt, thirdTimesText, fifthTimesText;
    public RewardRow freeGiftParent, chargeGiftParent;
    public SceneObject freeClaimedObj, chargeClaimedObj, thirdClaimedObj, fifthClaimedObj;
    public CommonItemUI1 thirdRewardItem, fifthRewardItem;
    public RectTransform thirdSilderRect, fifthSilderRect;
}
