/*
 * Draws one reward chest from the data that Show is given, and answers taps on it. Show keeps the
 * chest and its place in the row, which Tap and ShowReward read later, so a tap before the first
 * Show does nothing.
 */
using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows a chest: waiting, ready to take, or open.</summary>
public sealed class PointChestCell : Component
{
    const float BubbleAbove = 0.6f;

    /// <summary>
    /// Each pair holds the closed picture first, then the open one.
    /// </summary>
    static readonly (string, string) sPlain = ("chest_soldier", "chest_soldier_open"), sFine = ("chest_hero", "chest_hero_open");

    public Button btnBox;
    public Image chestImage;
    public CommonItemUI1 reward;
    public Text textPoints;
    public SceneObject boxCanClaim, redTipsObj, boxClaimed;

    PointChest? mChest;
    bool mIsLast;

    public void Show(PointChest chest, bool isLast)
    {
        (mChest, mIsLast) = (chest, isLast);
        // The chest's own look wins; without one, isLast picks the fine pair.
        var (closed, open) = chest.Look ?? (isLast ? sFine : sPlain);
        boxClaimed.Active = chest.State == ClaimState.Claimed;
        boxCanClaim.Active = redTipsObj.Active = chest.State == ClaimState.Claimable;
        // Needs boxClaimed set above: a claimable chest is still drawn closed.
        ViewHelper.ChangeSpriteTexture(chestImage, boxClaimed.Active ? open : closed);
        (chestImage.Object.Active, reward.Object.Active) = (chest.Item == null, chest.Item != null);
        if (chest.Item != null) reward.UpdateData(chest.Item);
        reward.frameBg.TakesTouch = false;
        textPoints.Value = chest.Label ?? $"{chest.Points}";
    }

    protected override void OnCreated() => btnBox.OnClickWithSound(Tap);

    void Tap()
    {
        if (mChest is not { } chest) return;
        if (chest.ClickLog != "") TrackingManager.Instance.TrackingClick(chest.ClickLog);
        // Claiming goes first, so Explain and the reward bubble serve only chests that are running
        // or already claimed.
        if (chest.State == ClaimState.Claimable) chest.Claim();
        else if (chest.Explain != null) chest.Explain(btnBox.Object.Rect);
        else ShowReward(chest.Reward);
    }

    // The bubble of the last chest leads to the left, where there is room.
    void ShowReward(string items) => UIManager.Instance.ShowUI<CommonRewardTips>(
        new CommonRewardTipsVO(ItemHelper.ParseItemStrToIntList(items), btnBox.Object.Rect, mIsLast ? 1 : 0, BubbleAbove));
}
