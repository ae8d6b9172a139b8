using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player move over a map: drag to move, pinch or wheel to come closer. The map's bounds box keeps it in.</summary>
public class CameraHandler : Component, IBaseGesture
{
    const float Degree = MathF.PI / 180;

    enum State { Map, FocusBuilding }

    State state;
    Camera cam = null!;
    (Vector3 Min, Vector3 Max) settingBounds;

    /// <summary>Units of the world for a drag across the whole window.</summary>
    public float PanSpeed { get; set; } = 50;

    /// <summary>Degrees of the lens for a pixel between the fingers, and for a step of the wheel.</summary>
    public float ZoomSpeedTouch { get; set; } = 0.1f;

    public float ZoomSpeedMouse { get; set; } = 8;

    public Vector2 BoundsX { get; set; } = new(-4, 5);

    public Vector2 BoundsZ { get; set; } = new(-8, 5);

    /// <summary>Narrowest and widest lens.</summary>
    public Vector2 ZoomBounds { get; set; } = new(10, 120);

    public bool Move(Vector2 screenOffset)
    {
        if (state != State.Map) return false;
        var way = screenOffset / Screen.Size * PanSpeed;
        Transform.Position = Keep(Transform.Position + OnMap(way));
        return true;
    }

    public void Scale(float offset)
    {
        if (state != State.Map || offset == 0) return;
        var lens = cam.FieldOfView - (Input.Wheel != 0 ? ZoomSpeedMouse : ZoomSpeedTouch) * offset;
        cam.FieldOfView = Math.Clamp(lens, ZoomBounds.X, ZoomBounds.Y);
        UpdateCameraBound();
    }

    public void OnHit(Vector2 screenPos)
    {
        if (state == State.FocusBuilding) ExitFocusState();
        else if (IsBuildingAt(screenPos)) EnterFocusState();
    }

    public void MoveEnd()
    {
        if (state == State.FocusBuilding) ExitFocusState();
    }

    public bool IsSupportUI() => false;

    /// <summary>Something on the map is looked at; the map stands still meanwhile.</summary>
    public void EnterFocusState() => state = State.FocusBuilding;

    public void ExitFocusState()
    {
        state = State.Map;
        GetComponent<CameraAnim>()?.ChangeCameraFocusOnMap();
    }

    /// <summary>The wider the lens, the less room there is to move, so that the view never leaves the box.</summary>
    public virtual void UpdateCameraBound()
    {
        var (place, (min, max)) = (Transform.Position, settingBounds);
        var pitch = MathF.Asin(Math.Clamp(-Transform.Forward.Y, -1, 1));
        var widest = MathF.Atan2(MathF.Abs(max.Z - place.Z), place.Y) - MathF.Atan2(MathF.Abs(min.Z - place.Z), place.Y);
        ZoomBounds = ZoomBounds with { Y = MathF.Max(ZoomBounds.X, widest / Degree) };
        cam.FieldOfView = Math.Clamp(cam.FieldOfView, ZoomBounds.X, ZoomBounds.Y);
        var half = cam.FieldOfView * Degree / 2;
        var level = MathF.PI / 2 - pitch;
        BoundsZ = new(min.Z - place.Y * MathF.Tan(level - half), max.Z - place.Y * MathF.Tan(level + half));
        BoundsX = new(min.X, max.X);
        Transform.Position = Keep(place);
    }

    protected virtual bool IsBuildingAt(Vector2 screenPos) => false;

    protected virtual Vector3 OnMap(Vector2 way) => new(way.X, 0, way.Y);

    protected virtual Vector3 Keep(Vector3 place) => place with { X = Into(BoundsX, place.X), Z = Into(BoundsZ, place.Z) };

    // Bounds that leave no room hold it in their middle.
    protected static float Into(Vector2 bounds, float value) =>
        bounds.X <= bounds.Y ? Math.Clamp(value, bounds.X, bounds.Y) : (bounds.X + bounds.Y) / 2;

    protected override void OnCreated()
    {
        cam = GetComponent<Camera>()!;
        if (Scenes.Find<CameraBound>(inactive: true) is not { } box) return;
        var (middle, half) = (box.Transform.Position, box.Transform.WorldScale / 2);
        settingBounds = (middle - half, middle + half);
        UpdateCameraBound();
    }

    protected override void OnDisabled()
    {
        if (!InputManager.IsNull()) InputManager.Instance.UnRegisterGesture(this);
    }
}

/// <summary>The same for a map that stands upright. It takes gestures by itself, and a tap on a building looks at it.</summary>
public sealed class CameraHandlerXY : CameraHandler
{
    const string Buildings = "Buildings";
    const float Reach = 1000;

    public CameraHandlerXY() => (PanSpeed, ZoomSpeedTouch, ZoomSpeedMouse, ZoomBounds) = (30, 0.05f, 5, new(10, 85));

    /// <summary>Here the bounds stay as they were set.</summary>
    public override void UpdateCameraBound() { }

    protected override bool IsBuildingAt(Vector2 screenPos) =>
        Physics.Raycast(GetComponent<Camera>()!.ScreenRay(screenPos), Reach, Buildings) != null;

    protected override Vector3 OnMap(Vector2 way) => new(way, 0);

    protected override Vector3 Keep(Vector3 place) => place with { X = Into(BoundsX, place.X), Y = Into(BoundsZ, place.Y) };

    protected override void OnEnabled() => InputManager.Instance.RegisterGesture(this);
}

/// <summary>Takes the camera to a building and back to where it was. While it moves it takes no other way.</summary>
public class CameraAnim : Component
{
    const float Distance = 5;

    (Vector3 Place, float Lens)? mBefore;
    Tween? mMove;

    /// <summary>The lens that looks at a building, in degrees.</summary>
    public float targetSize { get; set; } = 25;

    public float durationFocusBuilding { get; set; } = 0.5f;

    public float durationFocusMap { get; set; } = 0.5f;

    /// <summary>It moves.</summary>
    public bool IsNotValid => mMove is { Finished: false };

    public void ChangeCameraFocusOnBuilding(Vector3 buildingPos)
    {
        if (IsNotValid) return;
        mBefore = (Transform.Position, GetComponent<Camera>()!.FieldOfView);
        Move(PlaceFor(buildingPos), targetSize, durationFocusBuilding);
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
        var (place, forward) = (Transform.Position, Transform.Forward);
        return new(building.X, place.Y, building.Z + place.Y * forward.Z / forward.Y - Distance);
    }

    void Move(Vector3 place, float lens, float seconds)
    {
        var cam = GetComponent<Camera>()!;
        var (from, fromLens) = (Transform.Position, cam.FieldOfView);
        mMove = Tweens.Run(seconds, share =>
        {
            Transform.Position = Vector3.Lerp(from, place, share);
            cam.FieldOfView = float.Lerp(fromLens, lens, share);
        }, share => share * share * (3 - 2 * share), this);
    }
}

/// <summary>The same for a map that stands upright.</summary>
public sealed class CameraAnim2D : CameraAnim
{
    protected override Vector3 PlaceFor(Vector3 building) => building with { Z = Transform.Position.Z };
}
