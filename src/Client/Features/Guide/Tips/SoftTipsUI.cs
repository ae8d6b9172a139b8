using System.Numerics;

namespace OrvGame;

/// <summary>Tips whose hand taps its target from one of four corners.</summary>
public sealed class SoftTipsUI : GuideTips
{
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
}
