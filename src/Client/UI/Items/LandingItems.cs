using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>What a battle has paid: the items land when their screen has opened.</summary>
public sealed class LandingItems : Component
{
    const float SecondsBefore = 0.4f;

    public RewardRow rewardItemContent;

    public void Show(List<Item> items, Action? landed = null)
    {
        rewardItemContent.Show(items);
        rewardItemContent.Land(SecondsBefore, landed);
    }
}
