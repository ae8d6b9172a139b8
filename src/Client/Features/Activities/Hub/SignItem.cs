/*
 * Draws one cell of the calendar from the day's table row and its state. SignUIMediator reuses the
 * cells for each page through UpdateData, which leaves a day signed just now without its stamp,
 * and then calls UpdateComplete to bring the stamp down.
 */
using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>A day of the calendar, with its reward and the stamp that it gets.</summary>
public sealed class SignItem : Component
{
    const int Week = 7;
    const float StampScale = 2.4f, StampSeconds = 0.25f;

    static readonly Colour sCommonColor = Colour.Parse("4A2C2A"), sGrandColor = Colour.Parse("A9560F");

    public Image imageBg;
    public Text dayTitle, rewardName;
    public CommonItemUI1 rewardItem;
    public SceneObject grandEffect, completeObj;
    public RectTransform stamp;

    public void UpdateData(int day, int state)
    {
        // The last page can reach past the table's days. Such a cell hides, and comes back when it
        // is given a day that exists.
        Object.Active = TableManager.GetActivitySignByID(day) != null;
        if (TableManager.GetActivitySignByID(day) is not { } row) return;
        var isGrand = row.IsGrandPrize != 0;
        var reward = ItemHelper.ParseItemStrToListItem(row.Reward)[0];
        // An ordinary day gets background 1. A grand prize gets 3 on day 7 or 14, and 2 on a day
        // such as 10.
        ViewHelper.ChangeSpriteTexture(imageBg, "activity_signin_bg" + (!isGrand ? 1 : day % Week == 0 ? 3 : 2));
        dayTitle.Value = I18N.T("ui_activity_sign_lab_02", "num", day);
        dayTitle.Colour = isGrand ? sGrandColor : sCommonColor;
        rewardItem.UpdateData(reward);
        rewardName.Value = ViewHelper.GetItemName(reward.TempID);
        completeObj.Active = state is SignState.Signed or SignState.MadeUp;
        grandEffect.Active = isGrand && !completeObj.Active;
    }

    /// <summary>The stamp comes down.</summary>
    public void UpdateComplete()
    {
        (completeObj.Active, grandEffect.Active) = (true, false);
        stamp.LocalScale = new(StampScale);
        stamp.TweenScale(Vector3.One, StampSeconds, Ease.OutBack);
        new SoundVO(Res.SFX_UI_COMMON_ITEM_01).Play();
    }
}
