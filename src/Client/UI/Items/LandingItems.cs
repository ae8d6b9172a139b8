using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What a battle has paid: the items land when their screen has opened.</summary>
public sealed class LandingItems : Component
{
    const float SecondsBefore = 0.4f;

    public RewardRow rewardItemContent;

    /// <summary>It hides where nothing was paid.</summary>
    public void Show(List<Item> items, Action? landed = null)
    {
        Object.Active = items.Count > 0;
        if (items.Count == 0) return;
        rewardItemContent.Show(items);
        rewardItemContent.Land(SecondsBefore, landed);
    }
}
