/*
 * Stores each unit's offset from a given middle once, when it is built, so that setting the
 * position later moves the whole group without changing its arrangement.
 */
using System.Numerics;

namespace OrvGame;

/// <summary>Units that move together, a little above the ground.</summary>
public sealed class MemberMoveNode(IEnumerable<Member> members, Vector3 middle)
{
    static readonly Vector3 sLift = new(0, 0.35f, 0);

    readonly (Member Member, Vector3 Place)[] mContainsMembers =
        [.. members.Select(member => (member, member.Position - middle))];

    public Vector3 Position
    {
        set
        {
            foreach (var (member, place) in mContainsMembers) member.Position = value + place + sLift;
        }
    }

    public bool Visible
    {
        set
        {
            // A member without a view is skipped here, though its position is still set above.
            foreach (var (member, _) in mContainsMembers)
                if (member.View != null) member.View.Object.Active = value;
        }
    }
}
