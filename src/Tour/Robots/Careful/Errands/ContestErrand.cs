using OrvEngine;

namespace OrvTour;

/// <summary>Spends the free fights of a contest, each on the best placed of the rivals who look beatable.</summary>
abstract class ContestErrand<TPage>(CarefulRobot robot, string function) : DailyErrand(robot, function) where TPage : UIBase
{
    // Of the own power.
    const double Beatable = .95, Outgrown = 1.5;

    long mDefendedWith;

    protected abstract int Chances { get; }

    /// <summary>The power of each rival on offer, the best placed first.</summary>
    protected abstract IEnumerable<int> Rivals { get; }

    protected void FightAll()
    {
        for (var left = Chances; left > 0 && Robot.Try("btnChallenge"); left--)
        {
            var limit = Math.Max(Rivals.Min(), Setbacks.Power * Beatable);
            var rows = Scenes.FindAll<OpponentRow>().OrderByDescending(row => row.Transform.Position.Y);
            Robot.Do(rows.Zip(Rivals).First(rival => rival.Second <= limit).First.btnChallenge);
            Robot.Look();
            // An attack on the player may have changed the places meanwhile.
            if (!LoadBattleSceneCommand.fighting) continue;
            LineUp();
            Robot.Fight();
            Robot.BackTo<TPage>();
            Robot.Look(); // a ring shows its rivals again by itself
            Robot.BackTo<TPage>();
        }
    }

    /// <summary>For a contest whose defence is another army than its attack.</summary>
    protected void RenewDefence()
    {
        if (Setbacks.Power < mDefendedWith * Outgrown) return;
        Robot.Do("btnFormatioEditor");
        LineUp();
        Robot.Do("btnArenaEditorSave");
        Robot.BackTo<TPage>();
        mDefendedWith = Setbacks.Power;
    }

    protected virtual void LineUp() => Robot.LineUp();
}
