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
        var place = member.Position;
        if (member.FixedPositioned)
        {
            mTime = mSeconds;
            member.Position = place with { Y = 0 };
            return;
        }
        mTime += dt;
        var height = mStart * mTime + mGravity / 2 * mTime * mTime;
        member.SetPosition(place with { Y = MathF.Max(height, 0) }, PositionType.Passive);
    }
}
