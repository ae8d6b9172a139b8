using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows what the player has just gained, and sends the currencies to their counters when it closes.</summary>
public sealed class CommonRewardUI : UIPopup
{
    static readonly Dictionary<int, string> sArrivals = new()
    {
        [GameConstant.ITEM_TYPE_COIN] = ApplicationFacade.HOME_UPDATE_COIN_ANI,
        [GameConstant.ITEM_TYPE_DIAMOND] = ApplicationFacade.HOME_UPDATE_DIA_ANI,
        [GameConstant.ITEM_TYPE_EXP] = ApplicationFacade.HOME_UPDATE_EXP_ANI,
        [GameConstant.ITEM_TYPE_TARNSTONE] = ApplicationFacade.HOME_UPDATE_TARNSTONE_ANI,
    };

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
            if (sArrivals.TryGetValue(reward.TempID, out var arrives))
                Notify(arrives, reward.Count);
    }
}
