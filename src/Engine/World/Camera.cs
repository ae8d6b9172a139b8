using System.Numerics;

namespace OrvEngine;

/// <summary>Looks along its object's +z, into the window or into a texture.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> sAll = [];

    public static IReadOnlyList<Camera> All => sAll;

    /// <summary>Those that draw over the picture of the main one, the last one on top.</summary>
    public static List<Camera> Overlays { get; } = [];

    /// <summary>The one that fills the window behind the interface.</summary>
    public static Camera? Main =>
        sAll.Find(camera => camera is { Target: null, Draws: true } && !Overlays.Contains(camera));

    /// <summary>Vertical angle of the lens in degrees, as seen on the reference canvas; a narrower window widens it.</summary>
    public float FieldOfView { get; set; } = 36;

    /// <summary>Half the height that it sees, if it shows things as large far away as near; 0: it doesn't.</summary>
    public float OrthographicSize { get; set; }

    /// <summary>What zooming changes: one of the two above.</summary>
    public float Lens
    {
        get => OrthographicSize > 0 ? OrthographicSize : FieldOfView;
        set
        {
            if (OrthographicSize > 0) OrthographicSize = value;
            else FieldOfView = value;
        }
    }

    public float Near { get; set; } = 0.5f;

    public float Far { get; set; } = 600;

    /// <summary>Off: the object stays, the picture does not change.</summary>
    public bool Draws { get; set; } = true;

    /// <summary>Looks for one frame only, so its picture cannot be put off.</summary>
    public bool Glances { get; set; }

    /// <summary>Draws into this texture instead of the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Draws only what lies at and below this object; none: the whole world.</summary>
    public SceneObject? Subject { get; set; }

    public float Aspect => Target is { } target ? target.Size.X / target.Size.Y : Screen.Aspect;

    public Matrix4x4 View => Matrix4x4.CreateLookToLeftHanded(Transform.Position, Transform.Forward, Up);

    /// <summary>Depth runs from -1 to 1, as OpenGL wants it.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var height = 1 / HalfHeight(FieldOfView);
            var reference = Screen.Reference.X / Screen.Reference.Y;
            if (Target == null && Aspect < reference) height *= Aspect / reference;
            var depth = Far - Near;
            if (OrthographicSize > 0)
            {
                var shown = 1 / OrthographicSize;
                return new(shown / Aspect, 0, 0, 0, 0, shown, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            }
            return new(
                height / Aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>Half the height of what a lens of so many degrees sees at a distance of 1.</summary>
    public static float HalfHeight(float fieldOfView) => MathF.Tan(fieldOfView * MathF.PI / 360);

    /// <summary>Pixels from the lower left corner; none behind the camera.</summary>
    public Vector2? WorldToScreen(Vector3 world)
    {
        var seen = Vector4.Transform(new Vector4(world, 1), View * Projection);
        if (seen.W <= 0) return null;
        return (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2 * (Target?.Size ?? Screen.Size);
    }

    public Ray ScreenRay(Vector2 pixel)
    {
        var size = Target?.Size ?? Screen.Size;
        Matrix4x4.Invert(View * Projection, out var inverse);
        var flat = pixel / size * 2 - Vector2.One;
        var far = Vector4.Transform(new Vector4(flat, 1, 1), inverse);
        var near = Vector4.Transform(new Vector4(flat, -1, 1), inverse);
        var from = OrthographicSize > 0 ? new Vector3(near.X, near.Y, near.Z) / near.W : Transform.Position;
        return new(from, Vector3.Normalize(new Vector3(far.X, far.Y, far.Z) / far.W - from));
    }

    public void LookAt(Vector3 point) => Transform.LookAt(point);

    protected internal override void OnEnabled() => sAll.Add(this);

    protected internal override void OnDisabled() => sAll.Remove(this);

    protected internal override void OnDestroyed() => Overlays.Remove(this);

    Vector3 Up => Vector3.Transform(Vector3.UnitY, Transform.Rotation);
}
