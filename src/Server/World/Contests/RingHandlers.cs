using Logic;

namespace OrvServer;

/// <summary>A contest for points, which are won from one another and halved each week.</summary>
abstract class RingHandlers : ContestHandlers
{
    public const int FirstPoints = 1000;

    const int PointsOfPlace = 2; // between two rivals, doubled by the end of the week
    const int EvenGain = 20, LeastGain = 5, MostGain = 40, PointsForOneMore = 50;
    const int AttackRange = 10;

    static readonly int[] TargetDistances = [-12, -6, -1, 3, 8];

    /// <summary>How many of the strongest rivals take part.</summary>
    protected virtual int Size => Rivals.Count;

    protected override int AttacksADay => 2;

    protected override bool AllowsRevenge => true;

    /// <summary>What a win brings; the loser gives up half as much.</summary>
    public static int GainOf(int winner, int loser) =>
        Math.Clamp(EvenGain + (loser - winner) / PointsForOneMore, LeastGain, MostGain);

    /// <summary>The most points that the player has had this week.</summary>
    public int MostPointsOf(Player player) => FirstPoints + (player.Contests.GetValueOrDefault(Name)?.Week.MostPoints ?? 0);

    public override Ranking RankingOf(Player player)
    {
        var (record, rivals) = (RecordOf(player), RivalsOf(player));
        var growth = 1 + GameDay.ShareOfWeek(Now);
        return Ranking.ByScore(rivals.All.Take(Size).Select(rival => (rival, PointsOf(rival))), FirstPoints + record.Points);

        int PointsOf(Rival rival) => FirstPoints
            + (int)(PointsOfPlace * Math.Max(0, Size - rivals.FormOf(rival, Name, Now)) * growth)
            + record.Week.RivalPoints.GetValueOrDefault(rival.Number);
    }

    /// <summary>The reports of a ring name the rival, not the fight. A revenge stays on offer until it is won.</summary>
    protected (FightOutcome Outcome, List<Item> Rewards) EndFight(Player player, string userId, bool isWon, string revengedLog)
    {
        var record = RecordOf(player);
        if (record.LastFight is not { } fight || RivalsOf(player).Find(userId)?.Number != fight.Rival)
            throw new Refusal("The last fight was against somebody else");
        var ended = EndFight(player, fight.Id, isWon);
        if (ended.Outcome.IsWon && fight.Outcome == null) EndRevenge(record, fight.Rival, revengedLog);
        return ended;
    }

    protected override IEnumerable<int> TargetPlaces(int ownPlace) => TargetDistances.Select(distance => ownPlace + distance);

    protected override bool MayAttackFrom(int place, int ownPlace) => Math.Abs(place - ownPlace) <= AttackRange;

    protected override int ProgressOf(Player player, ContestBox box) =>
        box.Goal == Goal.Points ? MostPointsOf(player) : base.ProgressOf(player, box);

    protected override void Move(ContestRecord record, Standing own, Standing rival, bool isAttack, bool isWon)
    {
        var gain = isWon ? GainOf(own.Score, rival.Score) : GainOf(rival.Score, own.Score);
        var (mine, theirs) = isWon ? (gain, -gain / 2) : (-gain / 2, gain);
        var week = record.Week;
        record.Points = Math.Max(record.Points + mine, -FirstPoints);
        week.MostPoints = Math.Max(week.MostPoints, record.Points);
        week.RivalPoints[rival.Rival!.Number] = week.RivalPoints.GetValueOrDefault(rival.Rival.Number) + theirs;
    }

    protected override void BeginAnew(Player player, Period period)
    {
        if (period != Period.Week) return;
        var record = RecordOf(player);
        record.Week.MostPoints = record.Points = Math.Max(0, record.Points) / 2;
    }

    // A win over a rival who is not on offer was a revenge, whether the report says so or not.
    static void EndRevenge(ContestRecord record, int rival, string logId)
    {
        var owed = record.Logs.FindAll(log => log.OffersRevenge && log.Rival == rival);
        var revenged = owed.Find(log => log.Id == logId) ?? (record.Offered.Contains(rival) ? null : owed.FirstOrDefault());
        revenged?.OffersRevenge = false;
    }
}
