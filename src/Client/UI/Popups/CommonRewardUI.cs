using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows what the player has just gained, and sends the currencies to their counters when it closes.</summary>
public sealed class CommonRewardUI : UIPopup
{
    public RewardRow scrollContent;
    public Text tipText;

    public List<Item> rewardDataList { get; private set; } = [];

    public override void SetData(object? data)
    {
        base.SetData(data);
        rewardDataList = ItemHelper.MergeItems(data as IEnumerable<Item> ?? [], mergeIncludeBaseItems: true, sort: true);
    }

    public override void Close() => Deliver(rewardDataList);

    /// <summary>Sends the currencies among these to their counters.</summary>
    public static void Deliver(IEnumerable<Item> rewards)
    {
        foreach (var reward in rewards)
            if (CoinCounter.Of(reward.TempID) is { } counter) Notify(counter.Arrives, reward.Count);
            else if (reward.TempID == GameConstant.ITEM_TYPE_EXP) Notify(ApplicationFacade.HOME_UPDATE_EXP_ANI, reward.Count);
    }
}
