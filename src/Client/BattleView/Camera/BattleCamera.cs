using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Lets the player look around while the armies fight: drag to move, pinch or wheel to come closer.</summary>
public sealed class BattleCamera : Component, IBaseGesture
{
    const float PanSpeed = 50, ZoomSpeedTouch = 0.1f, ZoomSpeedMouse = 8, LeastPanScale = 0.2f, LongestTap = 100;
    const string FieldLayer = "Camp";

    /// <summary>Narrowest and widest lens, in degrees.</summary>
    static readonly Vector2 ZoomBounds = new(18, 50);

    Camera cam = null!;
    Vector2 BoundsX, BoundsZ;
    float panScale = 1;

    // In metres, on the ground in the middle of the picture.
    float CanvasUnit =>
        Transform.Position.Y / -Transform.Forward.Y * Camera.HalfHeight(cam.FieldOfView) / (Screen.Reference.Y / 2);

    /// <summary>Takes over once the camera stands over the fight.</summary>
    public void Init()
    {
        var bound = Object.Transform.Parent!.Object.GetInChildren<CameraBound>()!.Transform;
        var (middle, half) = (bound.Position, bound.WorldScale / 2);
        BoundsX = new(middle.X - half.X, middle.X + half.X);
        BoundsZ = new(middle.Z - half.Z, middle.Z + half.Z);
        panScale = 1;
        UpdateCameraBound();
        InputManager.Instance.RegisterGesture(this);
    }

    public bool Move(Vector2 screenOffset)
    {
        PanCamera(screenOffset);
        return true;
    }

    public void Scale(float offset) => ZoomCamera(offset);

    public void PanCamera(Vector2 screenOffset)
    {
        var step = screenOffset / Screen.Size * PanSpeed * panScale;
        var way = Vector3.Transform(new(step.X, 0, step.Y), Transform.Rotation);
        Transform.Position += new Vector3(way.X, 0, way.Z);
        UpdateCameraBound();
    }

    public void ZoomCamera(float offset)
    {
        var zoomSpeed = Input.Wheel != 0 ? ZoomSpeedMouse : ZoomSpeedTouch;
        cam.FieldOfView = Math.Clamp(cam.FieldOfView - zoomSpeed * offset, ZoomBounds.X, ZoomBounds.Y);
        panScale = Math.Clamp(cam.FieldOfView / ZoomBounds.Y, LeastPanScale, 1);
        UpdateCameraBound();
    }

    /// <summary>Trembles under a heavy blow; meanwhile the player cannot move it.</summary>
    public void ShakeScreen()
    {
        // Otherwise a cut is under way, or another shake.
        if (!InputManager.Instance.Serves(this)) return;
        InputManager.Instance.UnRegisterGesture(this);
        var shake = ConfigParam.Instance.shakeParam;
        Transform.TweenShake(new(shake.strength * CanvasUnit), shake.duration, shake.vibrato, shake.randomness, shake.fadeOut,
            owner: this).Completed = () =>
        {
            if (InputManager.Instance.Serves(null)) InputManager.Instance.RegisterGesture(this);
        };
    }

    /// <summary>Leaves the camera and the gestures to a cut.</summary>
    public void StopShake() => Tweens.Kill(this);

    public void OnHit(Vector2 screenPos) => HitField(screenPos);

    /// <summary>A tap on the field of a running fight calls reinforcements there.</summary>
    public static void HitField(Vector2 screenPos)
    {
        if (!Battle.Instance.Running || Camera.Main is not { } camera) return;
        if (Physics.Raycast(camera.ScreenRay(screenPos), LongestTap, FieldLayer) is { } hit)
            EventManager.Publish(new GameEvents.PlaceReinforceFlag(hit.Point with { Y = 0 }));
    }

    public void MoveEnd() { }

    public bool IsSupportUI() => false;

    protected override void OnCreated() => cam = GetComponent<Camera>()!;

    protected override void OnDisabled()
    {
        StopShake();
        if (!InputManager.IsNull()) InputManager.Instance.UnRegisterGesture(this);
    }

    void UpdateCameraBound()
    {
        cam.FieldOfView = Math.Clamp(cam.FieldOfView, ZoomBounds.X, ZoomBounds.Y);
        var place = Transform.Position;
        Transform.Position = place with
        {
            X = Math.Clamp(place.X, BoundsX.X, BoundsX.Y),
            Z = Math.Clamp(place.Z, BoundsZ.X, BoundsZ.Y),
        };
    }
}

/// <summary>Marks the box, one unit wide before it is scaled, that the battle camera stays in.</summary>
public sealed class CameraBound : Component;
