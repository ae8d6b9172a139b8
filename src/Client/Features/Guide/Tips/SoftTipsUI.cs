using System.Numerics;

namespace OrvGame;

/// <summary>Tips whose hand taps its target from one of four corners.</summary>
public sealed class SoftTipsUI : GuideTips
{
    // How far the glove reaches out from its fingertip.
    const float HandReach = 200;

    static readonly Dictionary<TipsDirection, (float Turn, bool Mirrored)> sPoses = new()
    {
        [TipsDirection.None] = (0, false),
        [TipsDirection.RightDown] = (0, false),
        [TipsDirection.LeftDown] = (0, true),
        [TipsDirection.RightUp] = (88, false),
        [TipsDirection.LeftUp] = (-88, true),
    };

    protected override void SetHand(TipsDirection direction, Vector3 handPos)
    {
        if (!sPoses.TryGetValue(direction, out var pose)) return;
        TurnHand(pose.Turn);
        tipsHand.LocalScale = new(pose.Mirrored ? -1 : 1, 1, 1);
        tipsHand.LocalPosition = handPos;
    }

    // At an edge of the window, a hand from above comes from the other side.
    protected override void KeepHandInSight(float pointedX)
    {
        var fingertip = pointedX + tipsHand.LocalPosition.X;
        if (tipsHand.LocalRotation.IsIdentity && MathF.Abs(fingertip) > Object.Rect.Width / 2 - HandReach)
            tipsHand.LocalScale = new(MathF.Sign(fingertip), 1, 1);
    }
}
