using Logic;

namespace OrvGame;

// The boxes of the home page. A box type is the type of its item: 14 for soldiers, 15 for heroes.
public sealed partial class PlayerProxy
{
    readonly HashSet<int> mOpening = [];
    long mDayOfVideos;

    public SoldierAndHeroBoxData SoldierBoxData { get; } = new();

    public (long Count, long CdTime, int RemainingSeconds) GetBoxCoundAndCdTime(int boxType) => SoldierBoxData.GetStatus(boxType);

    public (int soldierBoxLevel, int heroBoxLevel) GetSoldierBoxUnlockLevel() => SoldierBoxData.GetUnlockLevels();

    /// <summary>Videos that may still shorten the wait.</summary>
    public int GetBoxRvRetainCount(UIBoxType type)
    {
        RestoreVideosAtDawn();
        return SoldierBoxData.BoxRvLeftTimes[SoldierAndHeroBoxData.TypeOf(type)];
    }

    public void ResetSoldierAndHeroLeftAdTimes()
    {
        foreach (var kind in ChestRules.Kinds) SoldierBoxData.BoxRvLeftTimes[kind] = ChestRules.VideosADay(kind);
    }

    public BoxData GetBoxData(UIBoxType type) => Saved.GetBoxData(type);

    public void OnReduceBoxTimeByType(UIBoxType type) =>
        Notify(ApplicationFacade.UI_BOX_RV_NUM, Saved.GetBoxRvRetainCount(type));

    /// <summary>Another box of this type waits from now on.</summary>
    public void RefreshBoxTimestamp(int chestType, long timestamp, Item? item, bool refreshCurrentBox)
    {
        SoldierBoxData.BoxTimeStampLastOpened[chestType] = timestamp;
        if (refreshCurrentBox) SoldierBoxData.Replace(chestType, item);
    }

    /// <summary>Opens a box that has waited long enough. Nothing covers the screen, so a second press is passed over.</summary>
    public void C2SOpenChest(int chestType, Action<S2C_ChestOpen>? callback)
    {
        if (!mOpening.Add(chestType)) return;
        Request.Send<S2C_ChestOpen>(new C2S_ChestOpen { ChestType = chestType }, "chest_open", reply =>
        {
            mOpening.Remove(chestType);
            TakeFromBox(chestType, reply.RewardItems, reply.ConsumeItems, reply.ActivatedAt, reply.ChestItem);
            callback?.Invoke(reply);
        }, Sending.Uncovered, onFail: _ => mOpening.Remove(chestType));
    }

    /// <summary>Opens a box at once, for a price.</summary>
    public void C2SChestOpenByItem(int chestType, Action<S2C_ChestOpenByItem>? callback) =>
        Request.Send<S2C_ChestOpenByItem>(new C2S_ChestOpenByItem { ChestType = chestType }, "chest_open_by_item", reply =>
        {
            TakeFromBox(chestType, reply.RewardItems, reply.ConsumeItems, reply.ActivatedAt, reply.ChestItem);
            callback?.Invoke(reply);
        });

    /// <summary>A video was watched: the box has waited longer.</summary>
    public void C2SChestAdReward(int chestType, Action<S2C_ChestAdReward>? callback) =>
        Request.Send<S2C_ChestAdReward>(new C2S_ChestAdReward { ChestType = chestType }, "chest_ad_reward", reply =>
        {
            RestoreVideosAtDawn();
            SoldierBoxData.BoxTimeStampLastOpened[chestType] = reply.ActivatedAt;
            SoldierBoxData.BoxRvLeftTimes[chestType] = reply.AdRewardCount;
            callback?.Invoke(reply);
        }, Sending.Insistent);

    // The server can't be asked for them alone, so they go by its day to the second.
    void RestoreVideosAtDawn()
    {
        var today = GameDay.DayOf(GetTimeStamp());
        if (mDayOfVideos == today) return;
        mDayOfVideos = today;
        ResetSoldierAndHeroLeftAdTimes();
    }

    void TakeFromBox(int chestType, IList<Item> rewards, IList<Item> price, long activatedAt, Item? next)
    {
        Gain(rewards);
        ConsumeBags(price);
        RefreshBoxTimestamp(chestType, activatedAt, next, refreshCurrentBox: true);
    }
}
