using Logic;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows what the player has just gained, and sends the currencies to their counters when it closes.</summary>
public sealed class CommonRewardUI : UIPopup
{
    const int MostColumns = 4, CellWidth = 210;

    static readonly Dictionary<int, string> sArrivals = new()
    {
        [GameConstant.ITEM_TYPE_COIN] = ApplicationFacade.HOME_UPDATE_COIN_ANI,
        [GameConstant.ITEM_TYPE_DIAMOND] = ApplicationFacade.HOME_UPDATE_DIA_ANI,
        [GameConstant.ITEM_TYPE_EXP] = ApplicationFacade.HOME_UPDATE_EXP_ANI,
        [GameConstant.ITEM_TYPE_TARNSTONE] = ApplicationFacade.HOME_UPDATE_TARNSTONE_ANI,
    };

    public LoopGrid scrollContent;
    public Text tipText;

    public List<Item> rewardDataList { get; private set; } = [];

    /// <summary>A short row stands in the middle.</summary>
    public void SetColumns(int count)
    {
        var columns = scrollContent.Columns = Math.Clamp(count, 1, MostColumns);
        scrollContent.Object.Rect.Width = columns * CellWidth + (columns - 1) * scrollContent.GapAcross;
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        rewardDataList = ItemHelper.MergeItems(data as IEnumerable<Item> ?? [], mergeIncludeBaseItems: true, sort: true);
    }

    public override void Close()
    {
        foreach (var reward in rewardDataList)
            if (sArrivals.TryGetValue(reward.TempID, out var arrives))
                Notify(arrives, reward.Count);
    }
}
