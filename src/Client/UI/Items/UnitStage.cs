using System.Numerics;
using OrvEngine;

namespace OrvGame;

/// <summary>Shows a living figure in a picture of the interface. It has a stage of its own, far from every battle.</summary>
public sealed class UnitStage : Component
{
    const float Distance = 14, EyeHeight = 2.4f, Lens = 10;

    static readonly Vector3 sSun = Vector3.Normalize(new(-.7f, .7f, -.8f));
    static readonly Quaternion sTurn = Rotations.Yaw(205);

    SceneObject? mStage;
    RenderTexture? mPicture;
    Camera? mCamera;
    int mEnabledIn;

    /// <summary>Plays the clips of the figure that shows. After each it rests again.</summary>
    public ClipPlayer? Player { get; private set; }

    // The frame that opens a page has work enough without its figure.
    bool MayDraw => Time.Frame != mEnabledIn;

    /// <summary>False when there is no such figure.</summary>
    public bool Show(int unitId, string rest = "idle")
    {
        Clear();
        if (UnitFigures.Model(unitId) is not { } model) return false;
        var size = Vector2.Max(Vector2.One, Object.Rect.Size * Screen.Scale);
        mPicture = new((int)size.X, (int)size.Y);
        mStage = new SceneObject("unitStage");
        mStage.AddComponent(new Air { Sun = sSun });
        var figure = Add("figure");
        (figure.Transform.LocalScale, figure.Transform.LocalRotation) = (new(1 / model.Scale), sTurn);
        var worn = figure.AddComponent<Figure>();
        (worn.Model, worn.Tones) = (model, UnitFigures.TonesOf(unitId));
        Player = worn.Player;
        worn.Player!.Play(worn.Player.Has("ui_show") ? "ui_show" : "idle");
        worn.Player.Finished += _ => worn.Player.Play(rest);
        var eyes = Add("camera");
        eyes.Transform.LocalPosition = new(0, EyeHeight, -Distance);
        var camera = mCamera = eyes.AddComponent<Camera>();
        (camera.FieldOfView, camera.Target, camera.Subject) = (Lens, mPicture, figure);
        camera.Draws = MayDraw;
        camera.LookAt(new(0, .95f, 0));
        GetComponent<RawImage>()!.Texture = mPicture;
        return true;
    }

    public void Clear()
    {
        mStage?.Destroy();
        mPicture?.Dispose();
        (mStage, mPicture, mCamera, Player) = (null, null, null, null);
    }

    protected override void OnEnabled() => mEnabledIn = Time.Frame;

    protected override void OnLateUpdate() => mCamera?.Draws = MayDraw;

    protected override void OnDisabled() => Clear();

    SceneObject Add(string name)
    {
        var made = new SceneObject(name);
        made.Transform.SetParent(mStage!.Transform);
        return made;
    }
}
