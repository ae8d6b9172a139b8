using System.Numerics;

namespace OrvGame;

/// <summary>
/// Keeps the counters right. What the player has gained is counted only when it has flown in, so the bar shows what the bag
/// holds less what is still on its way.
/// </summary>
public sealed class CoinUIMediator : UIBaseMediator<CoinUI>
{
    const int CounterCount = 3;

    static readonly Dictionary<int, Action> sAddClicks =
        MarkedMethods.Find<CoinAddAttribute, Action>().ToDictionary(found => found.Mark.Currency, found => found.Call);

    // On their way to the counters, by id, and what of them has arrived.
    readonly Dictionary<int, long> mFlying = [], mArrived = [];

    List<int> coinTempIDList = [];

    static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        OnAlways<List<int>?>(ApplicationFacade.COIN_UI_UPDATE_COIN_LIST, ShowCurrencies);
        foreach (var currency in CoinCounter.All)
            foreach (var name in (string[])[currency.Changed, currency.Step, currency.Arrives])
                OnAlways<object?>(name, body => Count(currency, name, body as long?));
    }

    /// <summary>Each time a form with the bar is shown. Before the first victory there is nothing to count.</summary>
    protected override void OnOpened() =>
        coinTempIDList = Player.CurrentLevel.Value > 1 ? [.. CoinCounter.All.Select(currency => currency.Id)] : [];

    protected override void Refresh() => UpdateCoinShow();

    public void UpdateCoinShow()
    {
        for (var i = 0; i < CounterCount; i++)
        {
            var item = View.coinItems[i];
            item.Object.Active = i < coinTempIDList.Count;
            if (!item.Object.Active) continue;
            item.UpdateCoinItem(coinTempIDList[i], Counted(coinTempIDList[i]), sAddClicks.GetValueOrDefault(coinTempIDList[i]));
        }
    }

    public void UpdateCoinNum(int tempId, long num) => ItemOf(tempId)?.UpdateCoinNum(num);

    long Counted(int tempId) => Player.GetItemCountByTemplateId(tempId) - Player.GetItemCountAddedByTemplateId(tempId)
        + mArrived.GetValueOrDefault(tempId);

    CoinItem? ItemOf(int tempId) =>
        coinTempIDList.IndexOf(tempId) is var place and >= 0 and < CounterCount ? View.coinItems[place] : null;

    void ShowCurrencies(List<int>? currencies)
    {
        if (currencies is { Count: > 0 }) coinTempIDList = currencies;
        UpdateCoinShow();
    }

    void Count(CoinCounter currency, string notification, long? amount)
    {
        if (notification == currency.Arrives)
        {
            PlayCoinCollectAnim(currency, amount);
            return;
        }
        if (notification == currency.Step) Player.ResetItemCountAddedDataByTemplateId(currency.Id, amount ?? 0);
        var all = notification == currency.Changed && amount == null;
        UpdateCoinNum(currency.Id, all ? Player.GetItemCountByTemplateId(currency.Id) : Counted(currency.Id));
    }

    // Lets an amount fly in, or all that still waits. The counter counts up with each piece and is exact at the end.
    void PlayCoinCollectAnim(CoinCounter currency, long? amount)
    {
        var flying = mFlying.GetValueOrDefault(currency.Id);
        var waiting = Player.GetItemCountAddedByTemplateId(currency.Id) - flying;
        var count = amount ?? waiting;
        if (count <= 0 || waiting < count) return;
        mFlying[currency.Id] = flying + count;
        var (piece, arrived) = (count / CollectGoldObject.GetVFXNum(count), 0L);
        new SoundVO(currency.Sound, onceAtSameTime: true).Play();
        var counter = ItemOf(currency.Id);
        var end = counter?.coinIconImg.Transform.Position ?? View.otherCollectTranform.Transform.Position;
        var collected = new CollectGoldObject(currency.Token, Vector3.Zero, end, count)
        {
            collectEveryOneCallback = () =>
            {
                Arrive(Math.Min(piece, count - arrived));
                ItemOf(currency.Id)?.PlayCollectAnim();
                UpdateCoinNum(currency.Id, Counted(currency.Id));
            },
            collectOneFirstCallback = new SoundVO(currency.EndSound).Play,
            onFinished = () =>
            {
                Arrive(-arrived);
                mFlying[currency.Id] -= count;
                Player.ResetItemCountAddedDataByTemplateId(currency.Id, count);
                Notify(currency.Changed, count);
            },
        };
        Notify(Commands.PLAY_COLLECT_GOLD, collected);

        void Arrive(long some)
        {
            arrived += some;
            mArrived[currency.Id] = mArrived.GetValueOrDefault(currency.Id) + some;
        }
    }
}
