using Google.Protobuf;
using Logic;

namespace OrvGame;

/// <summary>What tells the three daily modes apart outside their pages.</summary>
/// <param name="Key">Begins the keys of its requests.</param>
/// <param name="LootKind">How tracking calls its sweeps.</param>
/// <param name="ShowBuy">Asks its page to offer a chance.</param>
/// <param name="ChancesChanged">Tells its page.</param>
/// <param name="RefreshTile">Tells its tile of the challenges.</param>
public sealed record DungeonMode(string Key, string UnlockKey, RedDotEnum RedDot, int LootKind, string ShowBuy,
    string ChancesChanged, string RefreshTile)
{
    public bool IsOpen => UnlockSystemHelper.IsFunctionUnlock(UnlockKey);
}

/// <summary>Today's chances of a daily mode. Replies to fights carry no counts, so it counts just as the server does.</summary>
public abstract class DungeonModeProxy(DungeonMode mode) : Proxy
{
    public DungeonMode Mode => mode;

    /// <summary>The server has not been asked since the last login.</summary>
    public bool IsNeedSendRequest { get; private set; } = true;

    public int LeftChallengeTimes { get; private set; }

    public int LeftBuyTimes { get; private set; }

    public abstract ChancePrices Prices { get; }

    protected static PlayerProxy Player => PlayerProxy.Instance;

    public override void OnRegister()
    {
        Player.ReadLogin(_ => IsNeedSendRequest = true);
        Request.Refusals($"{mode.Key}_challenge", _ => "ui_dungeon_refused");
        Request.Refusals($"{mode.Key}_buy", _ => "ui_dungeon_not_sold");
    }

    /// <summary>Asks for chances and progress.</summary>
    public abstract void C2S_Info(Action? callback, Sending how);

    public abstract void C2S_BuyChallengeChances(Action? callback);

    /// <summary>Asks unnoticed.</summary>
    public void Refresh() => C2S_Info(() => Notify(mode.RefreshTile), Sending.Background);

    /// <summary>Goes on as soon as the mode's state is known.</summary>
    public void WhenKnown(Action then)
    {
        if (IsNeedSendRequest) C2S_Info(then, Sending.Covered);
        else then();
    }

    /// <summary>Answers with the pauses that follow; the tiles of the challenges ask for themselves.</summary>
    protected int AskAfterLogin(int leastPauses)
    {
        if (!mode.IsOpen || UIManager.Instance.CurrentStackTop.Form is ChallengePage) return leastPauses;
        Refresh();
        return leastPauses + 1;
    }

    /// <param name="read">Takes the progress from the reply, and answers with its chances.</param>
    protected void AskInfo<TReply>(IMessage request, Func<TReply, (int Left, int ToBuy)> read, Action? callback, Sending how)
        where TReply : IMessage<TReply>, new() =>
        Request.Send<TReply>(request, $"{mode.Key}_info", reply =>
        {
            var (left, toBuy) = read(reply);
            IsNeedSendRequest = false;
            SetChances(left, toBuy);
            callback?.Invoke();
        }, how);

    protected void Buy<TReply>(IMessage request, Func<TReply, (IList<Item> Paid, int Left, int ToBuy)> read, Action? callback)
        where TReply : IMessage<TReply>, new() =>
        Request.Send<TReply>(request, $"{mode.Key}_buy", reply =>
        {
            var (paid, left, toBuy) = read(reply);
            Player.ConsumeBags(paid);
            SetChances(left, toBuy);
            callback?.Invoke();
        }, onFail: Request.IfRefused(Refresh));

    /// <summary>Reports a fight, or asks for a sweep.</summary>
    /// <param name="book">Puts the reply into the bag and the progress, and answers with its rewards.</param>
    protected void Challenge<TReply>(IMessage request, Attempt attempt, Func<TReply, IList<Item>> book)
        where TReply : IMessage<TReply>, new() =>
        Request.Send<TReply>(request, $"{mode.Key}_challenge", reply =>
        {
            var rewards = book(reply);
            // The login may have counted it already, or the server counts otherwise.
            if (attempt.ShouldPay && (rewards.Count == 0 || Player.KnowsReply)) Refresh();
            else if (attempt.ShouldPay && !attempt.IsFree) SetChances(Math.Max(0, LeftChallengeTimes - 1), LeftBuyTimes);
            attempt.Answered(rewards);
        }, attempt.How, Request.IfRefused(Refresh) + attempt.Failed);

    protected void TrackSweep(int rowId, FormationType formation) => TrackingManager.Instance
        .TrackLootLevel(mode.LootKind, rowId, CampManager.Instance.GetFormationShowingPower((int)formation));

    void SetChances(int left, int toBuy)
    {
        (LeftChallengeTimes, LeftBuyTimes) = (left, toBuy);
        RedDotManager.Instance.FreshRedDot(mode.RedDot);
        Notify(mode.ChancesChanged);
    }

    /// <summary>A fight or a sweep on its way to the server. One that pays takes a chance, unless it is free.</summary>
    protected sealed record Attempt(Sending How, Action<IList<Item>> Answered, Action<ErrorCode>? Failed = null,
        bool ShouldPay = true, bool IsFree = false);
}
