namespace OrvTour;

/// <summary>How the robot has fared on the road: its fights, its armies and the targets that it has missed.</summary>
sealed class Diary
{
    public const string DayHeader = "day stage    power  troops x rank  hero does  draws merges  first tries  fights  seconds";

    const int LongFight = 60;

    public List<Attempt> Attempts { get; } = [];

    /// <summary>The army that first met each stage.</summary>
    public SortedDictionary<int, Warband> Armies { get; } = [];

    /// <summary>How far each seven-day target had come when it was last seen.</summary>
    public SortedDictionary<string, (long Count, long Target)> Targets { get; } = [];

    public int Merges { get; set; }

    /// <summary>Where the robot stands in the evening, and how the day's stages went.</summary>
    public string DayLine(int day)
    {
        var (army, draws) = (Warband.Now(), DrawCardDataManager.Instance.GetDarwCardTimes());
        var fights = Attempts.FindAll(attempt => attempt.Day == day);
        var first = fights.FindAll(attempt => attempt.IsFirst);
        var seconds = fights.ConvertAll(fight => fight.Seconds).DefaultIfEmpty();
        var heroShare = fights.ConvertAll(fight => fight.HeroShare).DefaultIfEmpty().Average();
        return $"{day,3}{CarefulRobot.Stage,6}{army.Power,9}{army.Troops,8} x {army.MeanRank,4:0.0}"
            + $"{army.HeroLevel,6}{heroShare,5:0%}{draws,7}{Merges,7}{first.Count(attempt => attempt.Won),7} of{first.Count,3}"
            + $"{fights.Count,8}{seconds.Min(),4:0} -{seconds.Max(),3:0}";
    }

    public IEnumerable<string> Summary()
    {
        if (Attempts.Count == 0) yield break;
        var walls = from attempt in Attempts
                    group attempt.Sitting by attempt.Stage into sittings
                    let days = (double)(sittings.Last() - sittings.First()) / CarefulRobot.SittingsADay
                    where days >= 1
                    select $"{sittings.Key} ({days:0.#})";
        var idleDays = Enumerable.Range(1, Attempts[^1].Day)
            .Except(Attempts.Where(attempt => attempt.Won).Select(attempt => attempt.Day));
        var missed = from task in Targets
                     where task.Value.Count < task.Value.Target
                     select $"{task.Key} ({task.Value.Count} of {task.Value.Target})";
        var seconds = Attempts.Select(attempt => attempt.Seconds).Order().ToList();
        yield return $"Won at the first try: {Attempts.Count(attempt => attempt.IsFirst && attempt.Won)} of {Armies.Count}.";
        if (Attempts.Find(attempt => !attempt.Won) is { } lost)
            yield return $"First defeat: stage {lost.Stage}, won after {Attempts.Count(attempt => attempt.Stage == lost.Stage)} "
                + $"tries. Advice: {string.Join(", ", lost.Advice.Select(NameOf).DefaultIfEmpty("none"))}.";
        yield return $"Walls, with their days: {string.Join(", ", walls)}. "
            + $"Days without a win: {string.Join(", ", idleDays.Select(day => $"{day}").DefaultIfEmpty("none"))}.";
        yield return $"Fights take {seconds[0]:0} to {seconds[^1]:0} s, half of them less than {seconds[seconds.Count / 2]:0} s; "
            + $"{seconds.Count(length => length > LongFight)} of {seconds.Count} take more than {LongFight} s. "
            + $"Won with nobody left: {Attempts.Count(attempt => attempt is { Won: true, Left: 0 })}.";
        yield return $"Targets missed: {string.Join(", ", missed.DefaultIfEmpty("none"))}.";

        static string NameOf(int advice) => $"\"{I18N.T(TableManager.GetImproveWaysByID(advice)!.NameDec)}\"";
    }

    /// <summary>One fight for a stage of the road.</summary>
    /// <param name="HeroShare">What the hero has done of the army's damage.</param>
    /// <param name="Left">So many of the army's units are still on the field.</param>
    /// <param name="Advice">What a defeat has said to help: rows of the table "improve_ways".</param>
    public sealed record Attempt(int Sitting, int Stage, bool IsFirst, bool Won, float Seconds, float HeroShare, int Left,
        int[] Advice)
    {
        public int Day => Sitting / CarefulRobot.SittingsADay + 1;

        /// <summary>The fight that has just been decided.</summary>
        public static Attempt Now(int sitting, int stage, bool isFirst, bool won, float seconds)
        {
            var deeds = BattleLogSystem.Instance.BlueLogList.Values;
            var heroes = deeds.Where(deed => deed.templateId > GameConstant.HERO_ID_START_POINT).Sum(deed => deed.damage);
            return new(sitting, stage, isFirst, won, seconds, heroes / MathF.Max(1, deeds.Sum(deed => deed.damage)),
                Battle.Instance.World.BlueSides.Count, won ? [] : [.. FailedGuideManager.Instance.CurrentFailedGuideIdList]);
        }
    }
}
