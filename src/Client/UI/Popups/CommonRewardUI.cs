using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows what the player has just gained, and sends the currencies to their counters when it closes.</summary>
public sealed class CommonRewardUI : UIPopup
{
    public RewardRow scrollContent;
    public Text tipText;

    public List<Item> rewardDataList { get; private set; } = [];

    /// <summary>Those of them whose heroes and soldiers have yet to present themselves.</summary>
    public List<Item> newcomers { get; private set; } = [];

    public override void SetData(object? data)
    {
        base.SetData(data);
        var rewards = data as IEnumerable<Item> ?? [];
        // Others that the player has not tapped away appear again, with the new ones.
        newcomers = Merge(IsActive() && !canCloseByClickBlackBgWhenPopu ? newcomers.Concat(rewards) : rewards);
        rewardDataList = Merge(IsActive() ? rewardDataList.Concat(rewards) : rewards);
    }

    public override void Close() => Deliver(rewardDataList);

    /// <summary>Sends the currencies among these to their counters.</summary>
    public static void Deliver(IEnumerable<Item> rewards)
    {
        foreach (var reward in rewards)
            if (CoinCounter.Of(reward.TempID) is { } counter) Notify(counter.Arrives, reward.Count);
            else if (reward.TempID == GameConstant.ITEM_TYPE_EXP) Notify(ApplicationFacade.HOME_UPDATE_EXP_ANI, reward.Count);
    }

    static List<Item> Merge(IEnumerable<Item> rewards) =>
        ItemHelper.MergeItems(rewards, mergeIncludeBaseItems: true, sort: true);
}
