using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Something in the player's hand.</summary>
public abstract class Carried
{
    /// <summary>Where it would land now.</summary>
    public FormationCell? HasEnteredSoldierFormationCell { get; protected set; }

    public abstract void MoveTo(Vector2 pixel);

    public abstract void PutDown();

    protected static CampManager Camp => CampManager.Instance;

    protected static Vector3 GroundAt(Vector2 pixel) => Camera.Main?.ScreenRay(pixel).OnGround() ?? default;
}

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
            foreach (var (member, _) in mContainsMembers)
                if (member.View != null) member.View.Object.Active = value;
        }
    }
}
