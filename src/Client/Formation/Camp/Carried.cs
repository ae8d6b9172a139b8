using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Something in the player's hand.</summary>
public abstract class Carried
{
    /// <summary>Who moves his hand by less over the ground has only tapped.</summary>
    protected const float LeastWay = 0.6f;

    /// <summary>Where it would land now.</summary>
    public FormationCell? HasEnteredSoldierFormationCell { get; protected set; }

    public abstract void MoveTo(Vector2 pixel);

    public abstract void PutDown();

    protected static CampManager Camp => CampManager.Instance;

    protected static Vector3 GroundAt(Vector2 pixel) => Camera.Main?.ScreenRay(pixel).OnGround() ?? default;
}
