using Logic;

namespace OrvGame;

/// <summary>What an inspiration has added: fires, and ten-thousandths of the three attributes.</summary>
public sealed record Inspiration(int Morale, int Attack, int Defence, int Health);

/// <summary>The flags and the morale of the Hall of Banners, which strengthen the player in every battle.</summary>
[RegisteredProxy(38)]
public sealed class BattleHallProxy : Proxy<BattleHallProxy>
{
    const string UnlockKey = "battle_hall";
    const int NotKnown = -1;

    /// <summary>Empty until the server has answered.</summary>
    public BattleHallBase battleHallBase { get; private set; } = new();

    /// <summary>The fires of a row.</summary>
    public int MoraleMax { get; private set; }

    public int CurMorale { get; private set; }

    /// <summary>The free ones of today.</summary>
    public int LeftInspireTimes { get; private set; } = NotKnown;

    public int LeftBuyInspireTimes { get; private set; }

    public bool IsNeedRequest => LeftInspireTimes == NotKnown;

    static List<Item> OwnedFlags => PlayerProxy.Instance.GetItemListByType(ItemHelper.ITEM_TYPE_BATTLE_HALL_FLAG);

    public static bool IsBlueFlagItem(int tempId) => HallRules.SlotOf(tempId) == HallRules.BlueSlot;

    public override void OnRegister() => Request.QuietRefusals("battle_hall_inspire", ErrorCode.HallInspireLate);

    public void C2S_BattleHallInfo(Action? callBack, Sending how) =>
        Request.Send<S2C_BattleHallInfo>(new C2S_BattleHallInfo(), "battle_hall_info", reply =>
        {
            battleHallBase = reply.HallBase ?? new();
            Store(reply.MoraleMaxValue, reply.CurMorale, reply.LeftInspireTimes, reply.LeftBuyInspireTimes);
            FreshFlagDots();
            callBack?.Invoke();
        }, how);

    public void C2S_Inspire(Action<Inspiration> callback) =>
        Request.Send<S2C_BattleHallInspire>(new C2S_BattleHallInspire(), "battle_hall_inspire", reply =>
        {
            var gain = new Inspiration(HallRules.MoraleIncrease(CurMorale, reply.CurMorale, MoraleMax),
                Increase(GameConstant.ADDITION_ATK_ID), Increase(GameConstant.ADDITION_DEF_ID),
                Increase(GameConstant.ADDITION_HP_ID));
            foreach (var (attribute, total) in reply.AttributeAddition) battleHallBase.AttributeAddition[attribute] = total;
            PlayerProxy.Instance.ConsumeBags(reply.Consume);
            Store(reply.MoraleMaxValue, reply.CurMorale, reply.LeftInspireTimes, reply.LeftBuyInspireTimes);
            callback(gain);

            int Increase(int attribute) =>
                reply.AttributeAddition.TryGetValue(attribute, out var total) ? total - AdditionOf(attribute) : 0;
        }, onFail: code =>
        {
            // The server may have counted it, and takes the price of the next without being told to.
            LeftInspireTimes = NotKnown;
            if (code != InitNetworkCommand.CODE_SOCKET_DISCONNECT) Ask();
        });

    public void C2S_SetFlag(int slot, Item flagItem, Action callback) =>
        Request.Send<S2C_BattleHallSetFlag>(new C2S_BattleHallSetFlag { FlagId = slot, FlagItem = flagItem },
            "battle_hall_set_flag", _ =>
            {
                if (FlagIn(slot) is { } old) battleHallBase.FlagItems.Remove(old);
                battleHallBase.FlagItems.Add(flagItem);
                callback();
            });

    /// <summary>In ten-thousandths.</summary>
    public int AdditionOf(int attribute) => battleHallBase.AttributeAddition.GetValueOrDefault(attribute);

    public bool IsAttributeAdditionMax() => HallRules.Limits.All(limit => AdditionOf(limit.Attribute) >= limit.Most);

    /// <summary>The price of the next inspiration; none while one is free, or none is sold.</summary>
    public List<int>? GetInspireConsume()
    {
        if (LeftInspireTimes > 0 || LeftBuyInspireTimes < 1) return null;
        var prices = ChancePrices.Inspirations;
        return prices.PriceOfNext(prices.Buyable - LeftBuyInspireTimes).FirstOrDefault();
    }

    public Item? FlagIn(int slot) =>
        battleHallBase.FlagItems.FirstOrDefault(flag => flag.TempID != 0 && HallRules.SlotOf(flag.TempID) == slot);

    /// <summary>The bag's flags for a slot, without the one that hangs there.</summary>
    public IEnumerable<Item> GetBattleHallFragItems(int slot) =>
        OwnedFlags.Where(flag => HallRules.SlotOf(flag.TempID) == slot && flag.ID != FlagIn(slot)?.ID);

    /// <summary>An inspiration is free, and can still add something.</summary>
    public bool CheckInspireRedDotShow() =>
        UnlockSystemHelper.IsBattleHallUnlock() && LeftInspireTimes > 0 && !IsAttributeAdditionMax();

    /// <summary>For each slot, whether the bag holds a flag that the player has not seen.</summary>
    public static (bool Blue, bool Red) CheckNewBlueFlagRedDotShow() => (HasNew(HallRules.BlueSlot), HasNew(HallRules.RedSlot));

    /// <summary>The player has seen this flag.</summary>
    public static void NewFlagRedDotClear(ulong flagId)
    {
        if (!UserDataManager.Instance.FlagItemIsNew(flagId)) return;
        UserDataManager.Instance.FlagItemNotNew(flagId);
        FreshFlagDots();
    }

    void Store(int moraleMax, int morale, int free, int toBuy)
    {
        (MoraleMax, CurMorale, LeftInspireTimes, LeftBuyInspireTimes) = (moraleMax, morale, free, toBuy);
        RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_BattleHall_Inspire);
    }

    // Asking for one of the two brings both up to date.
    static void FreshFlagDots() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_BattleHall_BlueFlag);

    static bool HasNew(int slot) => UnlockSystemHelper.IsBattleHallUnlock() && OwnedFlags.Exists(flag =>
        HallRules.SlotOf(flag.TempID) == slot && UserDataManager.Instance.FlagItemIsNew(flag.ID));

    [RedDotLeaf(RedDotEnum.Root_Territory_BattleHall_BlueFlag)]
    static int? CountNewBlue() => CheckNewBlueFlagRedDotShow().Blue ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_BattleHall_RedFlag)]
    static int? CountNewRed() => CheckNewBlueFlagRedDotShow().Red ? 1 : 0;

    [RedDotLeaf(RedDotEnum.Root_Territory_BattleHall_Inspire)]
    static int? CountFreeInspiration() => Instance.CheckInspireRedDotShow() ? 1 : 0;

    [PlayerBonus]
    static BaseAttributeBuffs InitBattleHall() => new BattleHallAttributeBuffs(new BattleHallAttribute(Instance.battleHallBase));

    [Building(VenturesBuilding.battle_hall)]
    static void Enter()
    {
        if (Instance.IsNeedRequest) Instance.C2S_BattleHallInfo(Show, Sending.Covered);
        else Show();

        static void Show()
        {
            MainContainer.Instance.HideMainContainer();
            UIManager.Instance.ShowUI<BattleHallUI>();
        }
    }

    [AfterEnterHome(20, ShapesHome = true)]
    static int AskAfterLogin()
    {
        if (!UnlockSystemHelper.IsBattleHallUnlock()) return 0;
        Ask();
        return 1;
    }

    [OnNewDay(90)]
    static int BeginDay()
    {
        if (UnlockSystemHelper.IsBattleHallUnlock()) Ask();
        return 0;
    }

    // An open hall follows, also when a login brings what a lost reply did not.
    [OnUnlock(UnlockKey, order: 16)]
    static void Ask() =>
        Instance.C2S_BattleHallInfo(() => Notify(ApplicationFacade.BATTLE_HALL_ADDITION_UPDATE), Sending.Background);
}
