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
