using System.Numerics;

namespace OrvGame;

/// <summary>A beam from a unit to another, for a time or, with -1, as long as both live.</summary>
public sealed class Laser : Mover
{
    const float FadeOutWidth = 0.2f, SecondsToFade = 0.075f;

    readonly Member mPoint0, mPoint1;
    readonly VFXAttachPoint mAttachPoint;
    readonly bool mUnlimited;
    float mDuration, mFading;

    public Laser(Member point0, VFXAttachPoint point, Member point1, float duration) : base(point0.Position)
    {
        (mPoint0, mAttachPoint, mPoint1) = (point0, point, point1);
        (mDuration, mUnlimited) = (duration, duration == -1);
        Place();
    }

    /// <summary>Where it strikes.</summary>
    public Vector3 End { get; private set; }

    /// <summary>1 while it lasts; it grows thin before it goes out.</summary>
    public float Width => float.Lerp(1, FadeOutWidth, mFading / SecondsToFade);

    public override void Step(float seconds)
    {
        mDuration -= seconds;
        if (mFading > 0 || mPoint0.IsDead || mPoint1.IsDead || !mUnlimited && mDuration < 0) mFading += seconds;
        if (mFading >= SecondsToFade) ForceEnd();
        Place();
    }

    void Place()
    {
        Position = mPoint0.GetAttachPosition(mAttachPoint, Vector3.Zero);
        End = mPoint1.Position + new Vector3(0, mPoint1.Size.Y / 2, 0);
        Direction = (End - Position).Unit();
    }
}
