using OrvEngine;

namespace OrvGame;

/// <summary>The lap track: a row for each lap, with a free and a purchased reward.</summary>
public sealed class PassRewardMainUI : UIBase
{
    const float ClaimBarHeight = 200;

    public LoopList listView;
    public Button backBtn, receiveAllBtn, purchaseBtn;
    public SceneObject receiveAllObj, buyArea;
    public RichText passRewardTipsTxt;

    /// <summary>Says what the purchased track is worth.</summary>
    public static void ShowWorth(RichText label)
    {
        var stone = DiceBoardHelpItem.PictureOf(GameConstant.ITEM_TYPE_TARNSTONE);
        label.Icons = [stone];
        label.Value = I18N.T("ui_p2e_pass_tip", "num", stone + TableManager.GetConfig().ActivityDicePassShowReward);
    }

    /// <summary>The list ends above the bar, or in its place.</summary>
    public void ShowClaimBar(bool shown)
    {
        receiveAllObj.Active = shown;
        listView.Object.Rect.OffsetMin = listView.Object.Rect.OffsetMin with { Y = shown ? ClaimBarHeight : 0 };
    }

    protected override void OnCreated() => currentUIType.lucenyType = UIFormLucenyType.ImPenetrable;
}
