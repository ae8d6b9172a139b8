using Logic;
using OrvEngine;
using R3;

namespace OrvGame;

// Sales: times in which some charges bring a bonus.
public sealed partial class ShopDataManager
{
    public const long NoSale = -1;

    const double LongestDelay = 2;

    readonly List<long> mSpringSaleStartTimes = [], mSpringSaleEndTimes = [];
    IReadOnlyList<ShopSpringSaleData> mSpringSaleData = [];

    static long Now => PlayerProxy.Instance.GetTimeStamp();

    public void RequestShopSpringSaleData() => ShopDataProxy.Instance.C2S_ShopSpringSaleInfo(SetSpringSales);

    public void SetSpringSales(S2C_ShopSpringSaleInfo reply)
    {
        mSpringSaleData = reply.SpringSaleData;
        mSpringSaleStartTimes.Clear();
        mSpringSaleStartTimes.AddRange(mSpringSaleData.Select(sale => sale.StartAt).Where(start => Now < start));
        mSpringSaleEndTimes.Clear();
        mSpringSaleEndTimes.AddRange(mSpringSaleData.Select(sale => sale.EndAt));
        Notify(ApplicationFacade.SHOP_SPRING_SALE_REFRESH);
    }

    /// <summary>The end of the sale that has started for a charge. One that is over drops out with the next list.</summary>
    public long IsInSpringSale(string chargeID) =>
        mSpringSaleData.FirstOrDefault(sale => Now >= sale.StartAt && sale.ChargeID.Contains(chargeID))?.EndAt ?? NoSale;

    /// <summary>What the running sales multiply; diamonds go before coins, and coins before all else.</summary>
    public Sale? GetSpringSaleTips()
    {
        var tips = mSpringSaleData.Where(sale => sale.StartAt < Now && Now < sale.EndAt).Select(TipOf).OfType<Sale>().ToList();
        return tips.Find(tip => tip.ItemId == GameConstant.ITEM_TYPE_DIAMOND)
            ?? tips.Find(tip => tip.ItemId == GameConstant.ITEM_TYPE_COIN) ?? tips.FirstOrDefault();
    }

    /// <summary>Asks for the sales when one starts or ends: a little later, so that not all players ask at once.</summary>
    public void CheckSpringSaleTimer()
    {
        if (!TakeDue(mSpringSaleStartTimes) && !TakeDue(mSpringSaleEndTimes)) return;
        Observable.Timer(TimeSpan.FromSeconds(GameHost.Current.Random.NextDouble() * LongestDelay))
            .Subscribe(_ => RequestShopSpringSaleData()).AddTo(MainContainer.Instance);
    }

    static bool TakeDue(List<long> times)
    {
        var due = times.FindIndex(time => time <= Now);
        if (due >= 0) times.RemoveAt(due);
        return due >= 0;
    }

    static Sale? TipOf(ShopSpringSaleData sale)
    {
        if (TableManager.GetChargeByID(sale.ChargeID.FirstOrDefault() ?? "") is not { } charge) return null;
        if (ItemHelper.ParseItemStrToIntList(charge.ActivityExtraReward) is not [[var item, var bonus, ..], ..]) return null;
        var usual = ItemHelper.ParseItemStrToIntList(charge.Reward).Find(reward => reward[0] == item);
        return usual == null ? null : new(item, (float)bonus / usual[1] + 1);
    }

    [SaleTip]
    static Sale? FindSale() => Instance.GetSpringSaleTips();

    [EverySecond(6)]
    static void Tick() => Instance.CheckSpringSaleTimer();

    // It shares its step, and so its pause, with the war chest.
    [AfterEnterHome(31)]
    static int AskAfterLogin()
    {
        if (UnlockSystemHelper.IsShopUnlock()) AskForSales();
        return 0;
    }

    [OnUnlock(ShopDataProxy.UnlockKey, order: 3)]
    static void AskForSales() => Instance.RequestShopSpringSaleData();
}
