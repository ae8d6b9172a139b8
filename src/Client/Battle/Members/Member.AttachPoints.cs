using System.Globalization;
using System.Numerics;

namespace OrvGame;

public abstract partial class Member
{
    const float AboveHead = 0.2f;

    static readonly Dictionary<VFXAttachPoint, BonePoint> defaultAttachPointList = new()
    {
        [VFXAttachPoint.attack] = BonePoint.right_hand, [VFXAttachPoint.attacked] = BonePoint.waist,
        [VFXAttachPoint.standby2] = BonePoint.weapon_2, [VFXAttachPoint.leftHand] = BonePoint.left_hand,
        [VFXAttachPoint.rightHand] = BonePoint.right_hand, [VFXAttachPoint.pendant_1] = BonePoint.pendant_1,
        [VFXAttachPoint.leftWing] = BonePoint.left_wing, [VFXAttachPoint.rightWing] = BonePoint.right_wing,
    };

    // As shares of its size. The model's own joints move with its clips; the fight must not depend on them.
    static readonly Dictionary<BonePoint, Vector3> sBones = new()
    {
        [BonePoint.left_hand] = new(-0.45f, 0.55f, 0.4f), [BonePoint.right_hand] = new(0.45f, 0.55f, 0.4f),
        [BonePoint.weapon_1] = new(0.45f, 0.7f, 0.6f), [BonePoint.weapon_2] = new(-0.45f, 0.7f, 0.6f),
        [BonePoint.head] = new(0, 0.9f, 0), [BonePoint.waist] = new(0, 0.45f, 0),
    };

    /// <summary>A unit may hold things elsewhere than most do; of several entries for a point the last one counts.</summary>
    public BonePoint GetBonePoint(VFXAttachPoint point)
    {
        for (var i = Table.MountPoint.Count - 1; i >= 0; i--)
        {
            var pair = Table.MountPoint[i].AsSpan();
            if (pair.IndexOf(':') is > 0 and var colon && int.Parse(pair[..colon], CultureInfo.InvariantCulture) == (int)point)
                return (BonePoint)int.Parse(pair[(colon + 1)..], CultureInfo.InvariantCulture);
        }
        return defaultAttachPointList.GetValueOrDefault(point);
    }

    /// <summary>How far from its bone a point lies: only the one above the head does.</summary>
    public Vector3 GetOffset(VFXAttachPoint point) => point == VFXAttachPoint.headTop ? new(0, Size.Y + AboveHead, 0) : default;

    /// <summary>Where something leaves the unit, or clings to it.</summary>
    public Vector3 GetAttachPosition(VFXAttachPoint point, Vector3 offset) =>
        Body.ToWorld(sBones.GetValueOrDefault(GetBonePoint(point)) * Size + offset);
}
