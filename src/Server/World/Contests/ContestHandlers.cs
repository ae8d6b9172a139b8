using Logic;

namespace OrvServer;

/// <summary>
/// What all contests against rivals share: chances, the one open fight, logs, attacks on the player, boxes and mails. A
/// contest describes itself by overriding, and answers its own requests with the methods of this class.
/// </summary>
abstract partial class ContestHandlers : Handlers
{
    const int MostLogs = 20, LongestPage = 100;

    /// <summary>Names the contest in the player's record, for tasks and for the lot; it never changes.</summary>
    protected abstract string Name { get; }

    protected abstract FormationType Defence { get; }

    protected abstract ChancePrices Prices { get; }

    /// <summary>How many heroes a rival brings.</summary>
    protected virtual int Heroes => 1;

    /// <summary>How long a fight stays open after its player has left; then it is lost.</summary>
    protected virtual long? LongestFight => null;

    protected abstract int AttacksADay { get; }

    // Of this week: its fights begin, they stop, and the next week's begin.
    protected long BeginAt => Period.Week.StartAt(Now);
    protected long EndAt => GameDay.EndOfContests(Now);
    protected long CloseAt => Period.Week.EndAt(Now);

    /// <summary>Whether the player can fight now, and be attacked.</summary>
    public virtual bool IsRunning(Player player) => Now < EndAt;

    public abstract Ranking RankingOf(Player player);

    public ContestRecord RecordOf(Player player) =>
        player.Contests.GetValueOrDefault(Name) ?? (player.Contests[Name] = new ContestRecord());

    /// <summary>Whether this rival and the player may attack each other.</summary>
    protected virtual bool IsFoe(Player player, Rival rival) => true;

    /// <summary>The share by which the player's army is stronger in this contest alone.</summary>
    protected virtual double BonusOfDefence(Player player) => 0;

    /// <summary>An item string for each of the player's attacks.</summary>
    protected virtual string RewardOfFight(bool isWon) => "";

    /// <summary>Follows every fight that counted, the rivals' attacks too: the place for pushes.</summary>
    protected virtual void Fought(Player player, FightLog log) { }

    /// <summary>About where the rivals on offer stand.</summary>
    protected abstract IEnumerable<int> TargetPlaces(int ownPlace);

    protected abstract bool MayAttackFrom(int place, int ownPlace);

    /// <summary>Changes the record by the result of a fight.</summary>
    protected abstract void Move(ContestRecord record, Standing own, Standing rival, bool isAttack, bool isWon);

    protected DailyChances ChancesOf(Player player) => new(player, Name, Prices);

    protected RivalArmy ArmyOf(Rival rival) => rival.Army(Heroes);

    protected int PowerOf(Player player, Standing row) =>
        row.Rival is { } rival ? ArmyOf(rival).Power : PowerOf(player, Defence, BonusOfDefence(player));

    protected static IEnumerable<Standing> Page(IEnumerable<Standing> rows, int skip, int count) =>
        rows.Skip(skip).Take(Math.Min(count, LongestPage));

    protected void CheckRunning(Player player)
    {
        if (!IsRunning(player)) throw new Refusal(ErrorCode.ActivityEnd, $"{Name} is not running for the player");
    }

    /// <summary>The rivals on offer. Each look brings others, if there are any, from about the same distances.</summary>
    protected List<Standing> OfferTargets(Player player)
    {
        var (record, ranking) = (RecordOf(player), RankingOf(player));
        // A list that is open at a login or a new day is fetched anew by itself. That is no look.
        var isLook = record.LookedAt >= Math.Max(player.LoginTime, Period.Day.StartAt(Now));
        record.LookedAt = Now;
        if (isLook) record.Looks++;

        var (own, lot) = (ranking.Own.Place, player.Lot.For($"{Name} targets", record.Looks));
        int[] places = [.. TargetPlaces(own).Select((place, i) => place + ShiftOf(place - own, lot.For("shift", i)))];
        var targets = Nearest(but: null);
        if (isLook && targets.Count > 0 && targets.TrueForAll(row => record.Offered.Contains(row.Rival!.Number)))
        {
            // The same again: one of them makes room for a neighbour, but never the only one above the player.
            var leaving = targets.Count(row => row.Place < own) > 1 ? targets : targets.FindAll(row => row.Place > own);
            var others = leaving.Count > 0 ? Nearest(but: lot.Pick(leaving)) : [];
            if (others.Count == targets.Count) targets = others;
        }
        record.Offered = targets.ConvertAll(row => row.Rival!.Number);
        return targets;

        List<Standing> Nearest(Standing? but) =>
            ranking.Nearest(places, rival => IsFoe(player, rival) && rival.Number != but?.Rival!.Number);
    }

    /// <summary>Makes a rival who is on offer, or who is owed a revenge, the target of the next fight.</summary>
    protected Rival Aim(Player player, string userId)
    {
        var record = RecordOf(player);
        var rival = RivalsOf(player).Find(userId) ?? throw new Refusal("There is no such rival");
        if (!record.Offered.Contains(rival.Number) && !record.Logs.Exists(log => log.OffersRevenge && log.Rival == rival.Number))
            throw new Refusal($"{rival.UserId} is not on offer");
        record.Target = rival.Number;
        return rival;
    }

    /// <summary>What stands against a fight with the target, whom the player may have seen at some place.</summary>
    protected Hindrance HindranceOf(Player player, int? seenPlace = null)
    {
        if (!IsRunning(player)) return Hindrance.NotRunning;
        var target = RankingOf(player).Find(RecordOf(player).Target);
        if (target == null || (seenPlace ?? target.Place) != target.Place) return Hindrance.TargetMoved;
        return ChancesOf(player).Left > 0 ? Hindrance.None : Hindrance.NoChance;
    }

    /// <summary>Opens a fight with the target for one chance, unless it is hindered. One that is still open is lost.</summary>
    protected Hindrance BeginFight(Player player, int? seenPlace = null)
    {
        var record = RecordOf(player);
        if (HindranceOf(player, seenPlace) is not Hindrance.None and var hindrance) return hindrance;

        LoseOpenFight(player);
        ChancesOf(player).Use();
        record.LastFight = new Fight(NextId(record), record.Target, RankingOf(player).Find(record.Target)!.Place, Now);
        record.Week.Fights++;
        if (record.FirstFightAt == 0) record.FirstFightAt = Now;
        player.Did("mode", Name);
        return Hindrance.None;
    }

    protected Fight? OpenFightOf(Player player) =>
        player.Contests.GetValueOrDefault(Name)?.LastFight is { Outcome: null } open ? open : null;

    /// <summary>Believes the result of the player's last fight. One that was lost meanwhile keeps its outcome.</summary>
    protected (FightOutcome Outcome, List<Item> Rewards) EndFight(Player player, string fightId, bool isWon)
    {
        var record = RecordOf(player);
        var fight = record.LastFight;
        if (fight == null || fight.Id != fightId) throw new Refusal("That is not the last fight");
        if (fight.Outcome != null) return (fight.Outcome, []);

        var outcome = IsLate(player, fight) ? Unchanged(player) : Decide(player, fight, isAttack: true, isWon);
        record.LastFight = fight with { Outcome = outcome };
        return (outcome, outcome.IsLate ? [] : player.Bag.Add(Rewards(RewardOfFight(isWon)), Now));
    }

    [Timed]
    protected IEnumerable<TimedEvent> TimeOut(Player player)
    {
        // Whoever is there or soon back fights on, such as after the machine has slept or the connection was lost.
        if (OpenFightOf(player) is { } fight && LongestFight is { } longest
            && player.LogoutTime > Math.Max(fight.BeganAt, player.LoginTime))
            yield return new TimedEvent(player.LogoutTime + longest, () => LoseOpenFight(player));
    }

    void LoseOpenFight(Player player)
    {
        if (OpenFightOf(player) is { } fight && EndFight(player, fight.Id, isWon: false).Rewards is { Count: > 0 } rewards)
            PushItems(rewards);
    }

    bool IsLate(Player player, Fight fight) =>
        Now >= GameDay.EndOfContests(fight.BeganAt) || !IsRunning(player) || RankingOf(player).Find(fight.Rival) == null;

    FightOutcome Unchanged(Player player)
    {
        var (place, _, score) = RankingOf(player).Own;
        return new FightOutcome(Now, IsWon: false, IsLate: true, place, place, score, score, RivalPlace: 0, RivalScore: 0);
    }

    // The rival counts with the place at which the fight began: a new day may have moved it since.
    FightOutcome Decide(Player player, Fight fight, bool isAttack, bool isWon)
    {
        var record = RecordOf(player);
        var before = RankingOf(player);
        var rival = before.Find(fight.Rival)! with { Place = fight.RivalPlace };
        Move(record, before.Own, rival, isAttack, isWon);
        if (isAttack && isWon) record.Week.Wins++;

        var after = RankingOf(player);
        var moved = after.Find(fight.Rival)!;
        var outcome = new FightOutcome(Now, isWon, IsLate: false, before.Own.Place, after.Own.Place, before.Own.Score,
            after.Own.Score, moved.Place, moved.Score);
        var log = new FightLog(fight.Id, Now, fight.Rival, PowerOf(player, rival), isAttack, isWon, outcome.PlacesGained,
            outcome.PointsGained)
        { OffersRevenge = AllowsRevenge && !isAttack && !isWon };
        record.Logs = [log, .. record.Logs.Take(MostLogs - 1)];
        Fought(player, log);
        return outcome;
    }

    // By up to a third of the distance.
    static int ShiftOf(int distance, Lot lot) => lot.Between(-Math.Abs(distance) / 3, Math.Abs(distance) / 3);

    static string NextId(ContestRecord record) => $"{++record.LastFightNumber}";
}
