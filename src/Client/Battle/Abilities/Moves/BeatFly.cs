namespace OrvGame;

/// <summary>Throws a unit up and lets it land.</summary>
public sealed class BeatFly(Member member)
{
    float mSeconds, mTime, mGravity, mStart;

    /// <summary>A new throw takes the place of an old one.</summary>
    public void SetParam(float seconds, float height)
    {
        (mSeconds, mTime) = (seconds, 0);
        mGravity = -8 * height / (seconds * seconds);
        mStart = -mGravity * seconds / 2;
    }

    public void Step(float dt)
    {
        if (mTime >= mSeconds) return;
        // What holds it fast brings it down at once.
        mTime = member.FixedPositioned ? mSeconds : mTime + dt;
        var height = mTime < mSeconds ? mStart * mTime + mGravity / 2 * mTime * mTime : 0;
        member.Position = member.Position with { Y = height };
    }
}
