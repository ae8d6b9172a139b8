using Logic;
using OrvEngine;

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
    public static void ExplainFirst(string reward) => CommonItemDetail.Open(ItemHelper.ParseItemStrToListItem(reward)[0]);
}
