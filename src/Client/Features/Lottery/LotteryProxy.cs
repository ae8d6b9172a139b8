using Logic;
using OrvEngine;
using OrvTable;

namespace OrvGame;

/// <summary>Draws since the last sure card by the type of their pool, and the point boxes that are open.</summary>
public sealed class LotteryData
{
    public Dictionary<int, int> lotteryTypeLeastDic = [];
    public List<int> claimedIdxes = [];
}

/// <summary>Knows the pools of the Muster Hall and what they cost, draws from them, and opens the point boxes.</summary>
[RegisteredProxy(7)]
public sealed class LotteryProxy : Proxy<LotteryProxy>
{
    public const int OneSoldier = 2001, TenSoldiers = 2002, OneHero = 2011, TenHeroes = 2012;

    public LotteryData Lottery { get; } = new();

    /// <summary>What draws earn and boxes ask for.</summary>
    public int PointItem => ItemHelper.ParseItemStrToIntList(GetLotteryPoints().Values.First().LotteryPoint)[0][0];

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister() => Player.ReadLogin(login => SetLotteryData(login.UserData.Lottery));

    public void SetLotteryData(Lottery? lottery)
    {
        if (lottery == null) return;
        (Lottery.lotteryTypeLeastDic, Lottery.claimedIdxes) = (new(lottery.LeastCount), [.. lottery.ClaimedIdxes]);
    }

    /// <summary>The offers by the type of their pool, all in the order of the table.</summary>
    public OrderedDictionary<int, List<Tab_Lottery>> GetLotteryList() => new(TableManager.GetLottery().Values
        .GroupBy(offer => offer.LotteryType, (type, offers) => KeyValuePair.Create(type, offers.ToList())));

    public OrderedDictionary<int, Tab_LotteryPoint> GetLotteryPoints() => TableManager.GetLotteryPoint();

    public (int Item, long Count) GetLotteryConsumeById(int lotteryId) =>
        TableManager.GetLotteryByID(lotteryId)!.CostFor(item => Player.GetItemCountByTemplateId(item));

    /// <summary>Whether a draw can be paid; if not, what lacks is offered for sale or named.</summary>
    public bool CheckCost(int lotteryId)
    {
        var (item, count) = GetLotteryConsumeById(lotteryId);
        return Player.CheckItemCountEnough(item, count, showNoEnoughTipsIf: true, lotteryId switch
        {
            OneSoldier or TenSoldiers => "notEnoughCoinRecruit",
            OneHero or TenHeroes => "notEnoughGemsRecruit",
            _ => "",
        });
    }

    public ClaimState StateOf(Tab_LotteryPoint box) => TaskLists.StateOf(
        reached: ItemHelper.IsEnough(ItemHelper.ParseItemStrToDict(box.LotteryPoint)),
        claimed: Lottery.claimedIdxes.Contains(box.Id));

    /// <summary>Draws, shows the cards, and has the pages follow.</summary>
    public void DrawAndReveal(int lotteryId, bool showLoading = true, Action<ErrorCode>? failCallback = null) =>
        C2SLotteryDraw(lotteryId, showLoading, reply =>
        {
            RewardReveals.Instance.GeneratorCardAnimation([.. reply.AddItems], lotteryId);
            RefreshPages();
        }, failCallback);

    public void C2SLotteryDraw(int lotteryId, bool showLoading, Action<S2C_LotteryDraw>? callback,
        Action<ErrorCode>? failCallback = null) =>
        Request.Send<S2C_LotteryDraw>(new C2S_LotteryDraw { LotteryID = lotteryId }, "lottery_draw", reply =>
        {
            Player.Gain(reply.AddItems);
            Player.Gain(reply.PointItems);
            Player.ConsumeBags(reply.ConsumeItems);
            SetLotteryData(reply.Info);
            callback?.Invoke(reply);
            FreshRedDot();
        }, Sending.CoveredIf(showLoading), failCallback);

    /// <summary>A reply that takes points away begins a new round of boxes.</summary>
    public void C2SLotteryPointDraw(int boxIdx, Action<S2C_LotteryPointDraw>? callback) =>
        Request.Send<S2C_LotteryPointDraw>(new C2S_LotteryPointDraw { BoxIdx = boxIdx }, "lottery_point_draw", reply =>
        {
            if (reply.ConsumeItems.Any(item => item.TempID == PointItem)) Lottery.claimedIdxes.Clear();
            else Lottery.claimedIdxes.Add(boxIdx);
            Player.Gain(reply.AddItems);
            Player.ConsumeBags(reply.ConsumeItems);
            callback?.Invoke(reply);
            FreshRedDot();
        });

    static void RefreshPages()
    {
        Notify(ApplicationFacade.LOTTERY_UI_REFRESH);
        Notify(ApplicationFacade.SHOP_LOTTERY_FLUSH);
    }

    static void FreshRedDot() => RedDotManager.Instance.FreshRedDot(RedDotEnum.Root_Territory_Recruit);

    [RedDotLeaf(RedDotEnum.Root_Territory_Recruit)]
    static int? CountRedDot() =>
        Instance.GetLotteryPoints().Values.Any(box => Instance.StateOf(box) == ClaimState.Claimable) ? 1 : 0;
}
