using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>The places of a figure that carry effects along as it moves.</summary>
public sealed class VFXAttachPointList(Figure figure)
{
    // A joint, and where on it.
    static readonly Dictionary<BonePoint, (int Joint, Vector3 Point)> sBones = new()
    {
        [BonePoint.right_hand] = (Joints.Main, default),
        [BonePoint.left_hand] = (Joints.Off, default),
        [BonePoint.weapon_1] = (Joints.Main, new(0, 0.7f, 0)),
        [BonePoint.weapon_2] = (Joints.Off, new(0, 0.4f, 0)),
        [BonePoint.head] = (Joints.Head, new(0, 0.15f, 0)),
    };

    /// <summary>Where a hand, a weapon or the head is seen now; null for what does not move with the clips.</summary>
    public Vector3? GetAttachPoint(BonePoint bone) =>
        sBones.TryGetValue(bone, out var on) ? figure.PlaceOn(on.Joint, on.Point) : null;
}
