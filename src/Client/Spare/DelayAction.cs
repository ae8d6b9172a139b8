namespace OrvGame;

/// <summary>Lets time go by before the next job.</summary>
public sealed class DelayAction(float seconds) : BaseAction
{
    float mSeconds = seconds;

    protected override void Update(float elapsed) => Finished = (mSeconds -= elapsed) <= 0;
}
