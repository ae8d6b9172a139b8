namespace OrvTour;

/// <summary>An errand for the first sitting of each day in which its door is open.</summary>
/// <param name="function">A row of the table "unlock".</param>
abstract class DailyErrand(CarefulRobot robot, string function) : Errand
{
    int mDoneOn;

    public override bool IsDue => mDoneOn != Robot.Day && UnlockSystemHelper.IsFunctionUnlock(function);

    protected CarefulRobot Robot => robot;

    public sealed override void Run()
    {
        Visit();
        mDoneOn = Robot.Day;
    }

    protected abstract void Visit();
}
