/*
 * Plays a dungeon's daily chances until they run out or Attempt finds nothing worth trying. Visit
 * turns to BuyChance only when no chance is left; DifficultiesErrand picks the highest difficulty
 * it dares, sweeps it if it can, and fights otherwise. Failures go into Setbacks, which lives as
 * long as the errand and so carries over from day to day.
 */
namespace OrvTour;

/// <summary>Wins what is new in a dungeon, and spends the other chances of the day on the best that has been won.</summary>
abstract class DungeonErrand<TPage>(CarefulRobot robot, string function, string tile) : DailyErrand(robot, function)
    where TPage : DungeonPage
{
    // In Prisms.
    const int DearestChance = 20;

    protected Setbacks Setbacks { get; } = new();

    protected abstract DungeonModeProxy Mode { get; }

    protected override void Visit()
    {
        var page = Robot.EnterChallenge<TPage>(tile);
        while ((Mode.LeftChallengeTimes > 0 || BuyChance()) && Attempt(page)) page = Robot.BackTo<TPage>();
    }

    /// <summary>Fights or sweeps once; false where nothing is worth trying.</summary>
    protected abstract bool Attempt(TPage page);

    bool BuyChance()
    {
        if (Mode.LeftBuyTimes == 0) return false;
        // Buyable less LeftBuyTimes is the number already bought: 3 buyable with 2 left gives 1.
        var price = Mode.Prices.PriceOfNext(Mode.Prices.Buyable - Mode.LeftBuyTimes)[0][1];
        // Affords keeps 300 Prisms back, so a chance for 20 needs 320 in the bag.
        if (price > DearestChance || !CarefulRobot.Affords(Prisms, price)) return false;
        Robot.Do("addTimesBtn");
        return Robot.Agree();
    }
}

/// <summary>A dungeon with one list of difficulties.</summary>
abstract class DifficultiesErrand<TPage>(CarefulRobot robot, string function, string tile)
    : DungeonErrand<TPage>(robot, function, tile) where TPage : DungeonPage
{
    protected abstract override DailyProxy Mode { get; }

    /// <summary>For each difficulty, the stage that opens it.</summary>
    protected abstract IEnumerable<int> Stages { get; }

    protected override bool Attempt(TPage page)
    {
        var next = Mode.GetCurrentLevel();
        // With next at 4 and three unlock stages already passed, 1 to 3 are the candidates, and
        // the highest that Setbacks.Dares accepts is taken; 0 means none. Counting the stages
        // works only if they rise with the difficulty.
        var chosen = Enumerable.Range(1, Math.Min(next, Stages.Count(stage => stage < CarefulRobot.Stage)))
            .LastOrDefault(Setbacks.Dares);
        if (chosen == 0) return false;
        var row = Robot.Find<DailyListItem>(page.listView, chosen - 1);
        if (row.sweepContainerObj.Active && row.sweepToggle.Interactable)
        {
            Robot.Do(row.sweepToggle);
            Robot.Do(row.sweepBtn);
            return true;
        }
        Robot.Do(row.challengeBtn);
        // A fight that returns true but leaves the current level at the chosen one counts as a
        // setback too.
        if (!Robot.Fight() || Mode.GetCurrentLevel() == chosen) Setbacks.Note(chosen);
        return true;
    }
}

/// <summary>
/// UnlockKey decides whether the errand is due at all, and each row's UnlockLevel which
/// difficulties it may try.
/// </summary>
sealed class TollRoadErrand(CarefulRobot robot)
    : DifficultiesErrand<DailyMoneyMainUI>(robot, DailyMoneyProxy.UnlockKey, ChallengeEntry.DAILYMONEY)
{
    protected override DailyProxy Mode => DailyMoneyProxy.Instance;

    protected override IEnumerable<int> Stages => TableManager.GetDailyGoldDiff().Values.Select(road => road.UnlockLevel);
}

sealed class BeastHuntErrand(CarefulRobot robot)
    : DifficultiesErrand<DailyBossMainUI>(robot, DailyBossProxy.UnlockKey, ChallengeEntry.DAILYBOSS)
{
    protected override DailyProxy Mode => DailyBossProxy.Instance;

    protected override IEnumerable<int> Stages => TableManager.GetDailyBoss().Values.Select(hunt => hunt.UnlockLevel);
}
