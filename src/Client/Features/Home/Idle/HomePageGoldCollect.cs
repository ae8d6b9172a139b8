using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>The war chest, opened: what has gathered, and how fast more comes.</summary>
public sealed class HomePageGoldCollect : UIPopup
{
    public List<ItemAmount> itemsCountPerHour, nextLevelItemsCount;
    public Button collectButton, closeButton;
    public Text maxOfflineIns, IdleTimeText, txtCurrentLv, nextLevelTitle;
    public RewardRow gridView;
    public SceneObject nothingYet;

    /// <summary>What the chest earns in an hour while this stage is next; without a row for it nothing.</summary>
    public static (OrderedDictionary<int, int> Rates, Tab_IdleReward? Row) GetItemsPerHour(int level) =>
        Read(IdleRules.RowAt(level));

    /// <summary>The same for the next stretch of the road.</summary>
    public static (OrderedDictionary<int, int> Rates, Tab_IdleReward? Row) GetGoldAndDiamondPerHourNext(int level) =>
        Read(TableManager.GetIdleReward().Values.FirstOrDefault(row => row.LevelStart > level));

    /// <summary>From this stage on the road brings no better chest.</summary>
    public static bool IsBestAt(int level) => GetGoldAndDiamondPerHourNext(level).Row == null;

    /// <summary>The rates of what gathers. On the last stretch of the road nothing better comes, so they show twice.</summary>
    public void SetGoldAndDiamondNum(IEnumerable<Item> idleItems)
    {
        var level = PlayerProxy.Instance.CurrentLevel.Value;
        var (now, next) = (GetItemsPerHour(level).Rates, GetGoldAndDiamondPerHourNext(level));
        var gathered = idleItems.Select(item => item.TempID).Order().TakeWhile(now.ContainsKey);
        ItemAmount.ShowPerHour(itemsCountPerHour, gathered.Select(id => KeyValuePair.Create(id, now[id])));
        ItemAmount.ShowPerHour(nextLevelItemsCount, next.Row == null ? now : next.Rates);
        nextLevelTitle.Value = I18N.T(next.Row == null ? "ui_hero_max_level" : "idle_chest_next");
    }

    static (OrderedDictionary<int, int>, Tab_IdleReward?) Read(Tab_IdleReward? row)
    {
        var rates = new OrderedDictionary<int, int>();
        foreach (var pair in ItemHelper.ParseItemStrToIntList(row?.Reward)) rates[pair[0]] = pair[1];
        return (rates, row);
    }
}
