using OrvEngine;

namespace OrvTour;

/// <summary>Spends the free fights of a contest, each on the best placed of the rivals who look beatable.</summary>
abstract class ContestErrand<TPage>(CarefulRobot robot, string function) : DailyErrand(robot, function) where TPage : UIBase
{
    // Of the own power.
    const double Beatable = .95;

    protected abstract int Chances { get; }

    /// <summary>The power of each rival on offer, the best placed first.</summary>
    protected abstract IEnumerable<int> Rivals { get; }

    protected void FightAll()
    {
        for (var left = Chances; left > 0 && Robot.Try("btnChallenge"); left--)
        {
            var limit = Math.Max(Rivals.Min(), Setbacks.Power * Beatable);
            var chosen = Rivals.TakeWhile(power => power > limit).Count();
            Robot.Do(Scenes.FindAll<OpponentRow>().OrderByDescending(row => row.Transform.Position.Y).ElementAt(chosen).btnChallenge);
            Fight();
            Robot.BackTo<TPage>();
            Robot.Look(); // a ring shows its rivals again by itself
            Robot.BackTo<TPage>();
        }
    }

    protected virtual void Fight() => Robot.Fight();
}
