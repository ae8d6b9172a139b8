using OrvEngine;

namespace OrvGame;

/// <summary>What is seen of something in flight. It goes back to its pool when the flight is over.</summary>
public sealed class FlyingVfx : VFXActionHelper
{
    // The light of a laser, and its white heart.
    static readonly (float Width, Colour Colour)[] sRays =
        [(1, Colour.Parse("FFD65A").Fade(0.55f)), (0.7f, Colour.White.Fade(0.5f))];

    Beam[]? mBeams;
    Mover? mMover;

    public void Follow(Mover mover, string path)
    {
        Begin(path);
        mMover = mover;
        Place();
    }

    public override void Recycle()
    {
        mMover = null;
        base.Recycle();
    }

    protected override void OnLateUpdate()
    {
        Place();
        if (mMover is { Finished: true }) Recycle();
    }

    void Place()
    {
        if (mMover == null) return;
        Transform.LocalPosition = mMover.Position;
        Transform.LocalRotation = Rotations.Along(mMover.Direction);
        if (mMover is Laser laser) Draw(laser);
    }

    void Draw(Laser laser)
    {
        mBeams ??= [.. sRays.Select(ray =>
        {
            var beam = Object.AddComponent<Beam>();
            beam.Colour = ray.Colour;
            return beam;
        })];
        for (var i = 0; i < mBeams.Length; i++)
        {
            (mBeams[i].From, mBeams[i].To) = (laser.Position, laser.End);
            mBeams[i].StartWidth = mBeams[i].EndWidth = sRays[i].Width * laser.Width;
        }
    }
}
