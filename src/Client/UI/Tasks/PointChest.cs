using Logic;
using OrvEngine;
using OrvSDK;

namespace OrvGame;

/// <summary>A chest of a point bar. Its reward is written "[[item,count],…]".</summary>
public sealed record PointChest(int Points, ClaimState State, string Reward, Action Claim)
{
    /// <summary>Its drawings while closed and when claimed; else the last chest of a bar is finer than the others.</summary>
    public (string Closed, string Open)? Look { get; init; }

    /// <summary>Stands below it in place of its points.</summary>
    public string? Label { get; init; }

    /// <summary>Shows in place of the chest.</summary>
    public Item? Item { get; init; }

    /// <summary>Answers a tap while it cannot be claimed; else a bubble shows the reward.</summary>
    public Action<RectTransform>? Explain { get; init; }

    /// <summary>The name that its taps are tracked by.</summary>
    public string ClickLog { get; init; } = "";

    /// <summary>Opens the details of a reward's first item.</summary>
    public static void ExplainFirst(string reward) =>
        UIManager.Instance.ShowUI<CommonItemDetail>(new CommonItemDetailVO(ItemHelper.ParseItemStrToListItem(reward)[0], true));
}

/// <summary>Shows a chest: waiting, ready to take, or open.</summary>
public sealed class PointChestCell : Component
{
    const float BubbleAbove = 0.6f;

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
        var (closed, open) = chest.Look ?? (isLast ? sFine : sPlain);
        boxClaimed.Active = chest.State == ClaimState.Claimed;
        boxCanClaim.Active = redTipsObj.Active = chest.State == ClaimState.Claimable;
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
        if (chest.State == ClaimState.Claimable) chest.Claim();
        else if (chest.Explain != null) chest.Explain(btnBox.Object.Rect);
        else ShowReward(chest.Reward);
    }

    // The bubble of the last chest leads to the left, where there is room.
    void ShowReward(string items) => UIManager.Instance.ShowUI<CommonRewardTips>(
        new CommonRewardTipsVO(ItemHelper.ParseItemStrToIntList(items), btnBox.Object.Rect, mIsLast ? 1 : 0, BubbleAbove));
}
