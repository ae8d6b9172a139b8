/*
 * Makes one attempt per call of Attempt: picks the best open level, then sweeps or fights it, and
 * notes a loss in Setbacks so that the level is left alone until the army has grown.
 */
using OrvTable;

namespace OrvTour;

/// <summary>Climbs the four ladders, which is free, and then sweeps the highest level.</summary>
sealed class ProvingGroundsErrand(CarefulRobot robot)
    : DungeonErrand<DungeonMainUI>(robot, DungeonProxy.UnlockKey, ChallengeEntry.SP)
{
    protected override DungeonProxy Mode => DungeonProxy.Instance;

    protected override bool Attempt(DungeonMainUI page)
    {
        // Levels never won come first, then the highest Sort. The day breaks ties: with four
        // species on day 5, types 1 to 4 score 2, 3, 0 and 1, so type 2 is chosen.
        var open = TableManager.GetSpeciesDungeon().Values
            .Where(level => level.Sort <= Mode.GetCurrentLevel(level.DungeonType))
            .Where(level => IsSwept(level) || Setbacks.Dares(level.Id));
        // Of equal levels, each day has another species.
        var chosen = open.MaxBy(level =>
            (Mode.IsFirstChallenge(level), level.Sort, (level.DungeonType + Robot.Day) % page.speciesItemList.Count));
        if (chosen == null) return false;
        // DungeonType and Sort count from 1, the lists from 0.
        Robot.Do(page.speciesItemList[chosen.DungeonType - 1].thisBtn);
        var (row, isSwept) = (Robot.Find<DungeonListItem>(page.listView, chosen.Sort - 1), IsSwept(chosen));
        Robot.Do(isSwept ? row.sweepBtn : row.challengeBtn);
        if (!isSwept && !Robot.Fight()) Setbacks.Note(chosen.Id);
        return true;
    }

    bool IsSwept(Tab_SpeciesDungeon level) =>
        !Mode.IsFirstChallenge(level) && level.RaidFighting <= Mode.GetCurrentMaxEFT(level.DungeonType);
}
