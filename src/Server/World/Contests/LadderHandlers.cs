namespace OrvServer;

/// <summary>A contest for places. The player begins last; a win over a better place takes it.</summary>
abstract class LadderHandlers : ContestHandlers
{
    const int AttackRange = 5;

    static readonly int[] TargetPercents = [60, 80, 95]; // of the player's place

    /// <summary>A week or a season.</summary>
    protected abstract Period Lasts { get; }

    protected override int AttacksADay => 1;

    public override Ranking RankingOf(Player player) => LadderAt(player, Now, RecordOf(player).Place);

    /// <summary>Who stands on the ladder beside the player.</summary>
    protected virtual IEnumerable<Rival> Field(Player player) => RivalsOf(player).All;

    /// <summary>The ladder before this one as it ended, with the player's row only if the player fought on it.</summary>
    protected (IReadOnlyList<Standing> Rows, Standing? Own) LadderBefore(Player player)
    {
        var record = RecordOf(player);
        var endedAt = record.LadderEndedAt == 0 ? Lasts.StartAt(Now) - 1 : record.LadderEndedAt;
        var ladder = LadderAt(player, endedAt, record.PlaceBefore);
        return record.PlaceBefore == null ? ([.. ladder.Rows.SkipLast(1)], null) : (ladder.Rows, ladder.Own);
    }

    protected override IEnumerable<int> TargetPlaces(int ownPlace) =>
        TargetPercents.Select(percent => ownPlace * percent / 100).Append(ownPlace + 1);

    protected override bool MayAttackFrom(int place, int ownPlace) => place > ownPlace && place <= ownPlace + AttackRange;

    protected override void Move(ContestRecord record, Standing own, Standing rival, bool isAttack, bool isWon)
    {
        if (isAttack && isWon && rival.Place < own.Place) record.Place = rival.Place;
        if (!isAttack && !isWon) record.Place = own.Place + 1;
    }

    protected override void BeginAnew(Player player, Period period)
    {
        if (period != Lasts) return;
        var record = RecordOf(player);
        record.PlaceBefore = HasFoughtIn(player, Lasts) ? RankingOf(player).Own.Place : null;
        record.LadderEndedAt = Now;
        record.Place = null;
    }

    Ranking LadderAt(Player player, long time, int? ownPlace)
    {
        var rivals = RivalsOf(player);
        var order = Field(player).OrderBy(rival => rivals.FormOf(rival, Name, time)).ThenBy(rival => rival.Number);
        return Ranking.ByPlace(order, ownPlace);
    }
}
