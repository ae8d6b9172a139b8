using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Tips whose hand points to one of four sides and moves to and fro.</summary>
public sealed class SoftTipsUIDirection : GuideTips
{
    const float WaySeconds = .5f;

    Vector2 mFrom, mWay;
    double mBegun;

    /// <param name="handPos">With z, how much further than half its height the hand moves.</param>
    protected override void SetHand(TipsDirection direction, Vector3 handPos)
    {
        var reach = handPos.Z + tipsHand.Height / 2;
        var (shift, turn, way) = direction switch
        {
            TipsDirection.Up => (new Vector2(0, reach / 2), 270, new Vector2(0, reach)),
            TipsDirection.Down => (new(0, -reach / 2), 90, new(0, -reach)),
            TipsDirection.Left => (new(-reach / 2, 0), 0, new(-reach, 0)),
            TipsDirection.Right => (Vector2.Zero, 180, new(reach, 0)),
            _ => (Vector2.Zero, 0, new(handPos.Z)),
        };
        (mFrom, mWay, mBegun) = (new Vector2(handPos.X, handPos.Y) + shift, way, Time.RealNow);
        tipsHand.Object.Active = direction != TipsDirection.None;
        TurnHand(turn);
        MoveHand();
    }

    protected override void OnUpdate() => MoveHand();

    void MoveHand()
    {
        var thereAndBack = (float)((Time.RealNow - mBegun) / WaySeconds % 2);
        tipsHand.LocalPosition = new(mFrom + mWay * Ease.OutQuad(1 - MathF.Abs(1 - thereAndBack)), 0);
    }
}
