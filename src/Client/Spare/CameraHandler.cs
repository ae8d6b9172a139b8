using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player move over a map: drag to move, pinch or wheel to come closer. The map's box keeps it in.</summary>
public class CameraHandler : Component, IBaseGesture
{
    const float Degree = MathF.PI / 180;

    enum State { Map, FocusBuilding }

    State state;
    protected Camera cam = null!;
    (Vector3 Min, Vector3 Max)? settingBounds;

    /// <summary>Units of the world for a drag across the whole window.</summary>
    public float PanSpeed { get; set; } = 50;

    /// <summary>How much the lens changes for a pixel between the fingers, and for a step of the wheel.</summary>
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
        SetLens(cam.Lens - (Input.Wheel != 0 ? ZoomSpeedMouse : ZoomSpeedTouch) * offset);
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
    public void UpdateCameraBound()
    {
        if (settingBounds is not { } box) return;
        if (cam.OrthographicSize > 0) BoundEven(box.Min, box.Max);
        else BoundDeep(box.Min, box.Max);
        Transform.Position = Keep(Transform.Position);
    }

    protected virtual bool IsBuildingAt(Vector2 screenPos) => false;

    /// <summary>Bounds for a lens that shows all things in the same size.</summary>
    protected virtual void BoundEven(Vector3 min, Vector3 max)
    {
        var (pitch, height) = (Pitch, Transform.Position.Y);
        SetWidest((max.Z - min.Z) / 2 * MathF.Sin(pitch));
        var (ahead, half) = (height / MathF.Tan(pitch), cam.Lens / MathF.Sin(pitch));
        BoundsZ = new(min.Z - ahead + half, max.Z - ahead - half);
        BoundAcross(min, max);
    }

    /// <summary>Bounds for a lens that shows what is far away smaller.</summary>
    protected virtual void BoundDeep(Vector3 min, Vector3 max)
    {
        var place = Transform.Position;
        var widest = MathF.Atan2(MathF.Abs(max.Z - place.Z), place.Y) - MathF.Atan2(MathF.Abs(min.Z - place.Z), place.Y);
        SetWidest(widest / Degree);
        var (half, level) = (cam.Lens * Degree / 2, MathF.PI / 2 - Pitch);
        BoundsZ = new(min.Z - place.Y * MathF.Tan(level - half), max.Z - place.Y * MathF.Tan(level + half));
        BoundsX = new(min.X, max.X);
    }

    protected void BoundAcross(Vector3 min, Vector3 max)
    {
        var half = cam.Lens * Screen.Aspect;
        BoundsX = new(min.X + half, max.X - half);
    }

    protected void SetWidest(float lens)
    {
        ZoomBounds = ZoomBounds with { Y = MathF.Max(ZoomBounds.X, lens) };
        SetLens(cam.Lens);
    }

    void SetLens(float lens) => cam.Lens = Math.Clamp(lens, ZoomBounds.X, ZoomBounds.Y);

    // How far the camera looks down.
    float Pitch => MathF.Asin(Math.Clamp(-Transform.Forward.Y, -1, 1));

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

    protected override bool IsBuildingAt(Vector2 screenPos) =>
        Physics.Raycast(cam.ScreenRay(screenPos), Reach, Buildings) != null;

    protected override void BoundEven(Vector3 min, Vector3 max)
    {
        SetWidest((max.Y - min.Y) / 2);
        var half = cam.Lens;
        BoundsZ = new(min.Y + half, max.Y - half);
        BoundAcross(min, max);
    }

    // Here the bounds stay as they were set.
    protected override void BoundDeep(Vector3 min, Vector3 max) { }

    protected override Vector3 OnMap(Vector2 way) => new(way, 0);

    protected override Vector3 Keep(Vector3 place) => place with { X = Into(BoundsX, place.X), Y = Into(BoundsZ, place.Y) };

    protected override void OnEnabled() => InputManager.Instance.RegisterGesture(this);
}
