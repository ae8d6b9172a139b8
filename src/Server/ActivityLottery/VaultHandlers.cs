/*
 * Runs a lottery that returns every two weeks, with one record per player and a daily count of
 * free draws. Every request but Info first passes Enter, which checks the lottery id and that the
 * event is open. Draws give prizes and points, and enough points let the player open boxes.
 * Settle, also called by Open, stores the coming end in EndsAt; Ends schedules End for that
 * moment. End mails the boxes that were reached but not claimed and starts a fresh record, whose
 * zero EndsAt lets Settle begin the next round.
 */
using System.Globalization;
using Logic;
using OrvTable;

namespace OrvServer;

partial class Player
{
    public VaultRecord Vault { get; set; } = new();
}

partial class Today
{
    /// <summary>
    /// Counts the free draws already used, not those left; Info subtracts it from FreeDrawsADay.
    /// </summary>
    public int FreeVaultDraws { get; set; }
}

/// <summary>The chosen pool and the misses last from one Vault to the next; the rest ends with it.</summary>
class VaultRecord
{
    public int Pool { get; set; }
    public int Misses { get; set; }
    public int Points { get; set; }
    public List<int> ClaimedBoxes { get; set; } = [];

    /// <summary>0 between two Vaults.</summary>
    public long EndsAt { get; set; }
}

/// <summary>The Vault of Heroes: two weeks of chests for keys. It closes half an hour before the next one opens.</summary>
class VaultHandlers : Handlers
{
    const string Function = "hero_draw";
    const int FreeDrawsADay = 1, BoxesMail = 61;
    const long Pause = GameDay.Hour / 2;

    static Tab_ActivityLotteryGroup Group => TableManager.GetActivityLotteryGroupByID(VaultRules.GroupId)!;

    /// <summary>The next end that lies ahead.</summary>
    public long EndAt => Period.TwoWeeks.EndAt(Now + Pause) - Pause;

    /// <summary>
    /// EndAt cannot be used for this test: in the last half hour Now + Pause already falls into the
    /// next two weeks, so EndAt names the following end and would always lie ahead. Here the period
    /// is taken from Now itself, which makes the pause count as closed.
    /// </summary>
    public bool IsOpen(Player player) => player.HasOpened(Function) && Now < Period.TwoWeeks.EndAt(Now) - Pause;

    [Handles("logic-activity_lottery_info", Function = Function)]
    S2C_ActivityLotteryInfo Info(Player player, C2S_ActivityLotteryInfo request) =>
        request.LotteryId != VaultRules.GroupId ? throw new Refusal($"No lottery {request.LotteryId}") : new()
        {
            IsOpen = IsOpen(player), RewardPoolId = PoolOf(player).Id, EndAt = EndAt,
            LeftFreeTimes = FreeDrawsADay - player.Today.FreeVaultDraws, LotteryPoint = player.Vault.Points,
            ChestStates = { Group.Boxes.Select(box => (int)StateOf(player, box)) }, Version = (int)Period.TwoWeeks.NumberAt(Now),
        };

    [Handles("logic-activity_lottery_change_reward_pool", Function = Function)]
    S2C_ActivityLotteryChangeRewardPool Choose(Player player, C2S_ActivityLotteryChangeRewardPool request)
    {
        // Only Pool changes below, so misses gathered on one pool go on counting on the next.
        Enter(player, request.LotteryId);
        if (!Group.IncludeLottery.Contains(request.RewardPoolId)) throw new Refusal($"No pool {request.RewardPoolId}");
        player.Vault.Pool = request.RewardPoolId;
        return new();
    }

    [Handles("logic-activity_lottery_buy_key", Function = Function)]
    S2C_ActivityLotteryBuyKey BuyKeys(Player player, C2S_ActivityLotteryBuyKey request)
    {
        Enter(player, request.LotteryId);
        if (request.KeyCount < 1 || request.KeyCount > Group.ContinuityTimes) throw new Refusal($"{request.KeyCount} keys");
        // The initializers run in the order written, so the payment is taken before the keys are
        // added.
        return new()
        {
            Consume = { player.Pay([Group.PriceOfKeys(request.KeyCount)]) },
            Rewards = { player.Bag.Add([(VaultKey, request.KeyCount)], Now) },
        };
    }

    [Handles("logic-activity_lottery_draw", Function = Function)]
    S2C_ActivityLotteryDraw Draw(Player player, C2S_ActivityLotteryDraw request)
    {
        Enter(player, request.LotteryId);
        var draws = request.DrawCount;
        if (draws != 1 && draws != Group.ContinuityTimes) throw new Refusal($"{draws} draws");
        var reply = new S2C_ActivityLotteryDraw();
        // Only a single draw can be free; a full series is paid in whole and leaves the free draw
        // unused.
        if (draws == 1 && player.Today.FreeVaultDraws < FreeDrawsADay) player.Today.FreeVaultDraws++;
        else reply.Consume.Add(player.Pay(Rewards(Group.CostOfDraws(draws))));
        // Each prize is drawn on its own, because NextPrize updates Misses and the sure hero can
        // fall due in the middle of a series.
        for (var i = 0; i < draws; i++) reply.Rewards.Add(player.Bag.Add([NextPrize(player)], Now));
        reply.LotteryPoint = player.Vault.Points += draws * int.Parse(Group.RewardPoint, CultureInfo.InvariantCulture);
        return reply;
    }

    [Handles("logic-activity_lottery_claim_point_reward", Function = Function)]
    S2C_ActivityLotteryClaimPointReward OpenBox(Player player, C2S_ActivityLotteryClaimPointReward request)
    {
        Enter(player, request.LotteryId);
        // This one test refuses unknown boxes, boxes whose points are not reached and boxes
        // already claimed.
        if (!ClaimableBoxes(player).Contains(request.PointId)) throw new Refusal($"Box {request.PointId} cannot be opened");
        player.Vault.ClaimedBoxes.Add(request.PointId);
        return new() { Rewards = { player.Bag.Add([ContentOf(player, request.PointId)], Now) } };
    }

    /// <summary>Draws from the chosen pool, and counts that towards the sure hero.</summary>
    public (int Template, long Count) NextPrize(Player player)
    {
        var pool = PoolOf(player);
        var (mostMisses, hero) = Guarantee.Of(pool.LeastReward);
        var prizes = ItemHelper.ParseItemStrToIntList(pool.Reward).Select(row => (Item: row[0], Count: row[1], Weight: row[2]));
        // With mostMisses at 3, three draws without the hero bring Misses to 3 and the fourth
        // gives one hero without using chance. A hero won by weight resets the count just the
        // same.
        var (item, count, _) = player.Vault.Misses >= mostMisses ? (hero, 1, 0) : Game.Chance.Pick(prizes, prize => prize.Weight);
        player.Vault.Misses = item == hero ? 0 : player.Vault.Misses + 1;
        return (item, count);
    }

    public override void Settle(Player player)
    {
        // A stored end is not overwritten, so an end that has passed stays until End has dealt
        // with it.
        if (player.Vault.EndsAt == 0 && IsOpen(player)) player.Vault.EndsAt = EndAt;
    }

    [Opens(Period.TwoWeeks)]
    void Open(Player player)
    {
        Settle(player);
        if (IsOpen(player)) Announce(isOpen: true);
    }

    [Timed]
    IEnumerable<TimedEvent> Ends(Player player) => player.Vault.EndsAt == 0 ? [] : [new(player.Vault.EndsAt, () => End(player))];

    void End(Player player)
    {
        // The mail must come before the reset, since the points, the claimed boxes and the pool
        // are all read from the old record.
        player.AddReward(BoxesMail, Now, ClaimableBoxes(player).Select(box => ContentOf(player, box)));
        player.Vault = new() { Pool = player.Vault.Pool, Misses = player.Vault.Misses };
        Announce(isOpen: false);
    }

    void Announce(bool isOpen) =>
        Push("logic-activity_lottery_notify", new S2C_ActivityLotteryNotify { LotteryId = VaultRules.GroupId, IsOpen = isOpen });

    void Enter(Player player, int lotteryId)
    {
        if (lotteryId != VaultRules.GroupId) throw new Refusal($"No lottery {lotteryId}");
        if (!IsOpen(player)) throw new Refusal(ErrorCode.ActivityEnd);
    }

    static Tab_ActivityLottery PoolOf(Player player) => Group.PoolOf(player.Vault.Pool);

    static RewardState StateOf(Player player, (int Id, int Points) box) =>
        RewardState.Of(player.Vault.Points >= box.Points, player.Vault.ClaimedBoxes.Contains(box.Id));

    static IEnumerable<int> ClaimableBoxes(Player player) =>
        Group.Boxes.Where(box => StateOf(player, box) == RewardState.Reached).Select(box => box.Id);

    // The pool lists [box, item, count].
    static (int, long) ContentOf(Player player, int box)
    {
        // Contents come from the pool chosen at the time of claiming, so a row [2, 500, 3] gives
        // box 2 three of item 500. Single throws if the pool lists the box twice or not at all.
        var entry = ItemHelper.ParseItemStrToIntList(PoolOf(player).PointReward).Single(entry => entry[0] == box);
        return (entry[1], entry[2]);
    }
}
