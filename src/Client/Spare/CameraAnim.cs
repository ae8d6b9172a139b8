using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Takes the camera to a building and back to where it was. While it moves it takes no other way.</summary>
public class CameraAnim : Component
{
    // With which lens it looks at a building, and how far before it.
    const float Lens = 25, Distance = 5, EvenDistance = 0.1f;

    (Vector3 Place, float Lens)? mBefore;
    Tween? mMove;

    /// <summary>The same for a lens that shows all things in the same size.</summary>
    protected virtual float EvenLens => 20;

    public float durationFocusBuilding { get; set; } = 0.5f;

    public float durationFocusMap { get; set; } = 0.5f;

    /// <summary>It moves.</summary>
    public bool IsNotValid => mMove is { Finished: false };

    public void ChangeCameraFocusOnBuilding(Vector3 buildingPos)
    {
        if (IsNotValid) return;
        var cam = GetComponent<Camera>()!;
        mBefore = (Transform.Position, cam.Lens);
        Move(PlaceFor(buildingPos), cam.OrthographicSize > 0 ? EvenLens : Lens, durationFocusBuilding);
    }

    /// <summary>Nothing to go back from: it stays.</summary>
    public void ChangeCameraFocusOnMap()
    {
        if (IsNotValid || mBefore is not { } before) return;
        Move(before.Place, before.Lens, durationFocusMap);
    }

    /// <summary>Where the camera stands when it looks at something on a map that lies flat.</summary>
    protected virtual Vector3 PlaceFor(Vector3 building)
    {
        var (place, forward, even) = (Transform.Position, Transform.Forward, GetComponent<Camera>()!.OrthographicSize);
        var before = even > 0 ? EvenDistance * even / -forward.Y : Distance;
        return new(building.X, place.Y, building.Z + place.Y * forward.Z / forward.Y - before);
    }

    void Move(Vector3 place, float lens, float seconds)
    {
        var cam = GetComponent<Camera>()!;
        var (from, fromLens) = (Transform.Position, cam.Lens);
        mMove = Tweens.Run(seconds, share =>
        {
            Transform.Position = Vector3.Lerp(from, place, share);
            cam.Lens = float.Lerp(fromLens, lens, share);
        }, share => share * share * (3 - 2 * share), this);
    }
}

/// <summary>The same for a map that stands upright.</summary>
public sealed class CameraAnim2D : CameraAnim
{
    protected override float EvenLens => 5;

    protected override Vector3 PlaceFor(Vector3 building) => building with { Z = Transform.Position.Z };
}
