using Logic;

namespace OrvGame;

// The bag. Lists that the server sends hold differences: what is gained, or what is taken.
public sealed partial class PlayerProxy
{
    readonly Dictionary<ulong, Item> mItemList = [];
    readonly Dictionary<int, long> mTemplateItemList = [];

    // Gained, but not yet shown flying to its counter.
    readonly Dictionary<int, long> mCurrencyAddedForAnimation = [];

    static readonly int[] sAnimated =
    [
        GameConstant.ITEM_TYPE_COIN, GameConstant.ITEM_TYPE_DIAMOND, GameConstant.ITEM_TYPE_LUCKY, GameConstant.ITEM_TYPE_EXP,
        GameConstant.ITEM_TYPE_TARNSTONE,
    ];

    // Who is told when some of it is spent.
    static readonly Dictionary<int, string> sSpent = new()
    {
        [GameConstant.ITEM_TYPE_COIN] = ApplicationFacade.HOME_UPDATE_COIN_NUM,
        [GameConstant.ITEM_TYPE_DIAMOND] = ApplicationFacade.HOME_UPDATE_DIA_NUM,
        [GameConstant.ITEM_TYPE_TARNSTONE] = ApplicationFacade.HOME_UPDATE_TARNSTONE_NUM,
        [GameConstant.ITEM_TYPE_TICKET] = ApplicationFacade.HOME_UPDATE_TICKET_NUM,
        [GameConstant.ITEM_TYPE_KEY] = ApplicationFacade.HERODRAW_UPDATE_KEYS_STATE,
    };

    // What may wait for the player when something of a type comes in.
    static readonly Dictionary<int, RedDotEnum> sRedDots = new()
    {
        [ItemHelper.ITEM_TYPE_AVATAR] = RedDotEnum.Root_Avatar,
        [ItemHelper.ITEM_TYPE_FRAME] = RedDotEnum.Root_Avatar,
        [ItemHelper.ITEM_TYPE_HERO_FRAGMENT] = RedDotEnum.Root_HeroUpgrade_Hero,
        [ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG] = RedDotEnum.Root_Territory_BattleHall_BlueFlag,
    };

    // What can be done or no longer be done with more or less of a single thing.
    static readonly Dictionary<int, RedDotEnum[]> sRedDotsOfTemplate = new()
    {
        [GameConstant.ITEM_TYPE_HEROCOIN] = [RedDotEnum.Root_HeroUpgrade_NFTHero],
        [GameConstant.ITEM_TYPE_KEY] =
        [
            RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenOne, RedDotEnum.Root_LeftSidebar_SpecialOffer_HeroDraw_OpenFive,
        ],
    };

    /// <summary>
    /// The reply at hand is given again, and the last login has brought all that it tells. It is shown like any other, but the
    /// bag takes nothing from it, and whoever counts along asks the server instead.
    /// </summary>
    public bool KnowsReply { get; set; }

    public long CoinCount => GetItemCountByTemplateId(GameConstant.ITEM_TYPE_COIN);

    public long DiamondCount => GetItemCountByTemplateId(GameConstant.ITEM_TYPE_DIAMOND);

    public long TarnstoneCount => GetItemCountByTemplateId(GameConstant.ITEM_TYPE_TARNSTONE);

    public long ExpCount => GetItemCountByTemplateId(GameConstant.ITEM_TYPE_EXP);

    public long LuckyCountAdded => GetItemCountAddedByTemplateId(GameConstant.ITEM_TYPE_LUCKY);

    public long CoinCountAdded => GetItemCountAddedByTemplateId(GameConstant.ITEM_TYPE_COIN);

    public long DiamondCountAdded => GetItemCountAddedByTemplateId(GameConstant.ITEM_TYPE_DIAMOND);

    public long TarnstoneCountAdded => GetItemCountAddedByTemplateId(GameConstant.ITEM_TYPE_TARNSTONE);

    public long ExpCountAdded => GetItemCountAddedByTemplateId(GameConstant.ITEM_TYPE_EXP);

    /// <summary>Puts items into the bag. On request currencies wait to fly in, and new soldiers join the formations.</summary>
    public void MergeBags(IList<Item> items, bool setCurrencyAnimationData, bool tryAddSoldiersToFormation)
    {
        var dots = new HashSet<RedDotEnum>();
        foreach (var item in KnowsReply ? [] : items)
        {
            if (item.Count == 0 || TableManager.GetItemByID(item.TempID) is not { } row) continue;
            if (mItemList.TryGetValue(item.ID, out var held))
            {
                held.Count += item.Count;
                held.CreateTime = item.CreateTime;
            }
            else mItemList[item.ID] = item.Clone();
            Add(mTemplateItemList, item);
            if (setCurrencyAnimationData)
            {
                if (sAnimated.Contains(item.TempID)) Add(mCurrencyAddedForAnimation, item);
                if (item.TempID == GameConstant.ITEM_TYPE_EXP) PlayerLevelDataManager.Instance.AddExp();
                if (item.TempID == GameConstant.ITEM_TYPE_KEY) Notify(ApplicationFacade.HERODRAW_UPDATE_KEYS_STATE);
            }
            if (sRedDots.TryGetValue(row.ItemType, out var dot)) dots.Add(dot);
            dots.UnionWith(sRedDotsOfTemplate.GetValueOrDefault(item.TempID, []));
            if (row.ItemType == ItemHelper.ITEM_TYPE_ATTRIBUTE_BUFF) AttributeBuffsDataProxy.Instance.AddAttributeBuffsItem(item);
        }
        foreach (var dot in dots) RedDotManager.Instance.FreshRedDot(dot);
        if (tryAddSoldiersToFormation) CampManager.Instance.AddSoldierToAllFormationByItems(items);

        static void Add(Dictionary<int, long> counts, Item item) =>
            counts[item.TempID] = counts.GetValueOrDefault(item.TempID) + item.Count;
    }

    /// <summary>Puts rewards into the bag: currencies wait to fly in, new soldiers join the formations.</summary>
    public void Gain(IList<Item> rewards) => MergeBags(rewards, setCurrencyAnimationData: true, tryAddSoldiersToFormation: true);

    /// <summary>Takes items out. A hero leaves the bag with the last copy, other items stay with a count of 0.</summary>
    public void ConsumeBags(IList<Item> items)
    {
        foreach (var item in KnowsReply ? [] : items)
        {
            if (!mItemList.TryGetValue(item.ID, out var held)) continue;
            var count = item.Count; // the list may hold the bag's own items
            held.Count = Math.Max(0, held.Count - count);
            mTemplateItemList[item.TempID] = Math.Max(0, GetItemCountByTemplateId(item.TempID) - count);
            if (held.Count == 0 && ItemHelper.GetItemType(item.TempID) == ItemHelper.ITEM_TYPE_HERO) mItemList.Remove(item.ID);
            if (sSpent.TryGetValue(item.TempID, out var notification)) Notify(notification, count);
            foreach (var dot in sRedDotsOfTemplate.GetValueOrDefault(item.TempID, [])) RedDotManager.Instance.FreshRedDot(dot);
        }
    }

    public void AddItems(S2C_AddItems s2c) => CampManager.Instance.ChangeBag(() =>
        MergeBags(s2c.Items, setCurrencyAnimationData: true, tryAddSoldiersToFormation: false));

    public void DelItems(S2C_DelItems delItems) => CampManager.Instance.ChangeBag(() =>
    {
        ConsumeBags(delItems.Items);
        CampManager.Instance.ReloadCardLibrary();
    });

    /// <summary>Forgets entries; the totals stay until they are counted anew.</summary>
    public void DeleteItem(IList<Item> items)
    {
        foreach (var item in items) mItemList.Remove(item.ID);
    }

    public void UpdateItemTemplateItemList()
    {
        mTemplateItemList.Clear();
        foreach (var (templateId, count) in GetTemplateItems(mItemList.Values)) mTemplateItemList[templateId] = count;
    }

    public bool IsHaveItem(ulong id) => mItemList.ContainsKey(id);

    public Item? GetItemById(ulong id) => mItemList.GetValueOrDefault(id);

    public long GetItemCountById(ulong id) => GetItemById(id)?.Count ?? 0;

    public long GetItemCountByTemplateId(int templateId) => mTemplateItemList.GetValueOrDefault(templateId);

    public List<Item> GetItemListByTemplateId(int templateId) =>
        [.. mItemList.Values.Where(item => item.TempID == templateId && item.Count > 0)];

    public List<Item> GetItemListByType(int type) =>
        [.. mItemList.Values.Where(item => item.Count > 0 && ItemHelper.GetItemType(item.TempID) == type)];

    public long GetItemCountByItemType(int type) => GetItemListByType(type).Sum(item => item.Count);

    public int GetHerosCount() => GetItemListByType(ItemHelper.ITEM_TYPE_HERO).Count;

    /// <summary>How much of each template a list holds in all.</summary>
    public static Dictionary<int, long> GetTemplateItems(IEnumerable<Item> items) =>
        items.GroupBy(item => item.TempID).ToDictionary(same => same.Key, same => same.Sum(item => item.Count));

    /// <summary>Whether the bag holds enough; on request the player can buy the rest, or is told, when it doesn't.</summary>
    public bool CheckItemCountEnough(int itemTemplateId, long needCount, bool showNoEnoughTipsIf, string checkWay = "")
    {
        if (GetItemCountByTemplateId(itemTemplateId) >= needCount) return true;
        if (!showNoEnoughTipsIf) return false;
        var isSold = itemTemplateId is GameConstant.ITEM_TYPE_COIN or GameConstant.ITEM_TYPE_DIAMOND;
        if (isSold && UnlockSystemHelper.IsShopUnlock())
        {
            ShopDataManager.Instance.ShopOpenSource = checkWay;
            UIManager.ShowQuickShopUI(new(itemTemplateId, needCount));
        }
        else UIManager.Instance.EnqueueMsg(TellWhatIsMissing(itemTemplateId));
        return false;
    }

    public long GetItemCountAddedByTemplateId(int templateId) => mCurrencyAddedForAnimation.GetValueOrDefault(templateId);

    /// <summary>Takes off what has been shown; 0 takes off everything, more than there is takes off nothing.</summary>
    public void ResetItemCountAddedDataByTemplateId(int templateId, long count)
    {
        if (!mCurrencyAddedForAnimation.TryGetValue(templateId, out var waiting)) return;
        if (count == 0) mCurrencyAddedForAnimation[templateId] = 0;
        else if (waiting >= count) mCurrencyAddedForAnimation[templateId] = waiting - count;
    }

    public void ResetCoinForAnimationData(long count) => ResetItemCountAddedDataByTemplateId(GameConstant.ITEM_TYPE_COIN, count);

    public void ResetDiamondForAnimationData(long count) =>
        ResetItemCountAddedDataByTemplateId(GameConstant.ITEM_TYPE_DIAMOND, count);

    public void ResetTarnstoneForAnimationData(long count) =>
        ResetItemCountAddedDataByTemplateId(GameConstant.ITEM_TYPE_TARNSTONE, count);

    public void ResetExpForAnimationData(long count) => ResetItemCountAddedDataByTemplateId(GameConstant.ITEM_TYPE_EXP, count);

    /// <summary>Nothing waits any longer to fly in, except for experience.</summary>
    public void ResetCurrencyForAnimationData()
    {
        foreach (var templateId in sAnimated)
            if (templateId != GameConstant.ITEM_TYPE_EXP) ResetItemCountAddedDataByTemplateId(templateId, 0);
    }

    static string TellWhatIsMissing(int itemTemplateId) => itemTemplateId switch
    {
        GameConstant.ITEM_TYPE_DIAMOND => I18N.T("common_tips_03"),
        GameConstant.ITEM_TYPE_COIN => I18N.T("common_tips_02"),
        _ => I18N.T($"common_tips_item_enough_{itemTemplateId}", "num",
            ViewHelper.GetItemName(itemTemplateId)),
    };
}
