using System.Numerics;

namespace OrvEngine;

/// <summary>Shows a small world in the picture that it sits on, as that world's camera sees it.</summary>
public sealed class ScenePicture : Component
{
    // A still picture needs its world only until it has been drawn: one frame joins the scenery, and the next draws it.
    const int FramesToDraw = 2;

    // Still pictures that are out of sight are kept for a return, as many as would fill the window so often.
    const int WindowsKept = 2;

    static readonly List<ScenePicture> sKept = [];

    // Making a world is the work of a frame and so is drawing it: the pictures of a page take turns, after the frame that
    // opens it.
    static int sBusyFrame = -1, sDrawingFrame = -1;

    RenderTexture? mPicture;
    int mFrames;

    /// <summary>A world has been made for the picture, and is not drawn yet.</summary>
    public event Action<SceneObject>? Built;

    /// <summary>The name of the world's template; empty shows nothing.</summary>
    public string Scene
    {
        get;
        set
        {
            if (field != value) Forget();
            field = value;
        }
    } = "";

    /// <summary>Is drawn in every frame, so that figures and effects move; else once for each size.</summary>
    public bool Moves { get; set; }

    /// <summary>The world while it is being drawn.</summary>
    public SceneObject? World { get; private set; }

    protected internal override void OnEnabled()
    {
        sBusyFrame = Time.Frame;
        sKept.Remove(this);
    }

    protected internal override void OnLateUpdate()
    {
        if (Scene == "") return;
        var pixels = Vector2.Max(Vector2.One, Vector2.Round(Shown * Screen.Scale));
        if (mPicture?.Size != pixels)
        {
            if (Time.Frame != sBusyFrame && Time.Frame != sDrawingFrame) Take(pixels);
        }
        else if (!Moves && World != null && ++mFrames >= FramesToDraw) DropWorld();
    }

    protected internal override void OnDisabled()
    {
        if (World != null) Forget();
        else if (mPicture != null) sKept.Add(this);
        while (sKept.Sum(kept => Area(kept.mPicture!.Size)) > WindowsKept * Area(Screen.Size)) sKept[0].Forget();
    }

    protected internal override void OnDestroyed() => Forget();

    // What covers the canvas is drawn across a wider window, too, and there the picture shows more of its world.
    Vector2 Shown => Object.Rect.Size is var size && size.X > Screen.CanvasSize.X - 1
        ? size with { X = MathF.Max(size.X, Screen.Size.X / Screen.Scale) } : size;

    static float Area(Vector2 size) => size.X * size.Y;

    void Take(Vector2 pixels)
    {
        Forget();
        (sBusyFrame, sDrawingFrame) = (Time.Frame, Time.Frame + 1);
        GetComponent<RawImage>()!.Texture = mPicture = new((int)pixels.X, (int)pixels.Y);
        World = (Templates.OfView(Scene) ?? throw new InvalidOperationException($"There is no scene {Scene}.")).Instantiate();
        World.GetInChildren<Camera>()!.Target = mPicture;
        mFrames = 0;
        Built?.Invoke(World);
    }

    void Forget()
    {
        if (mPicture == null) return;
        sKept.Remove(this);
        DropWorld();
        mPicture.Dispose();
        mPicture = null;
        GetComponent<RawImage>()?.Texture = null;
    }

    void DropWorld()
    {
        if (World is { Alive: true })
        {
            World.Active = false;
            World.Destroy();
        }
        World = null;
    }
}
