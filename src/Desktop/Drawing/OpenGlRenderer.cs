using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace OrvDesktop;

/// <summary>Draws a frame: the world, then what cameras see for the interface, then the interface itself.</summary>
sealed class OpenGlRenderer : IDisposable
{
    const int AtlasSide = 2048;

    // No power of two, like the pictures to come: a driver in software compiles its shaders anew for those.
    const int RehearsalSide = 72;

    const double SecondsBetweenTidying = 5, MostSecondsBetweenTidying = 15;

    readonly GL mGl;
    readonly RenderTargets mTargets;
    readonly PictureTextures mPictures;
    readonly WorldRenderer mWorld;
    readonly SmoothFrame mWindowFrame, mTargetFrame;
    readonly DrawingStore mDrawings = new();
    readonly Atlas mAtlas;
    readonly QuadBuffer mQuads;
    readonly InterfacePainter mPainter;
    readonly bool mSmoothEdges;
    float mScale;
    double mTidiedAt, mAtlasGrewAt, mSecondsToShrink = 10;
    bool mHasRehearsed;

    public OpenGlRenderer(GL gl)
    {
        mGl = gl;
        mTargets = new(gl);
        mPictures = new(gl);
        mWorld = new(gl);
        mWindowFrame = new(gl);
        mTargetFrame = new(gl);
        mAtlas = new(gl, mDrawings, AtlasSide);
        mQuads = new(gl);
        mPainter = new(mAtlas, mQuads,
            texture => texture is Picture picture ? mPictures.TextureOf(picture) : mTargets.TextureOf(texture));
        // In software smooth edges cost more than all the rest, so only pictures have them.
        mSmoothEdges = !gl.IsSoftware();
    }

    Antialiasing WindowEdges => mSmoothEdges ? RenderSwitches.Edges : Antialiasing.None;

    public void Draw()
    {
        mPictures.BeginFrame(RenderSwitches.Uploads);
        if (!mHasRehearsed && Camera.Main is { } camera) Rehearse(camera);
        Draw(frame: 0, WindowEdges);
    }

    /// <summary>Waits until everything is drawn.</summary>
    public void Finish() => mGl.Finish();

    /// <summary>Draws what cameras see for the interface; some look only for a moment.</summary>
    /// <param name="onlyNew">A picture that has been drawn before stays as it is.</param>
    public void DrawTargets(bool onlyNew) => DrawTargets(onlyNew, WindowEdges);

    public void SavePicture(string path)
    {
        var (width, height) = ((int)Screen.Size.X, (int)Screen.Size.Y);
        // A window may be smaller than it says, where it is hidden or there is no screen.
        using var target = new RenderTexture(width, height);
        mPictures.BeginFrame((int.MaxValue, int.MaxValue));
        Draw(mTargets.FrameOf(target), RenderSwitches.Edges);
        var row = width * 4;
        var read = new byte[row * height];
        mGl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, out read[0]);
        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        // OpenGL counts rows from below.
        for (var y = 0; y < height; y++)
            read.AsSpan((height - 1 - y) * row, row).CopyTo(picture.GetPixelSpan()[(y * picture.RowBytes)..]);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose()
    {
        mQuads.Dispose();
        mAtlas.Dispose();
        mDrawings.Dispose();
        mWindowFrame.Dispose();
        mTargetFrame.Dispose();
        mWorld.Dispose();
        mPictures.Dispose();
        mTargets.Dispose();
    }

    // A driver compiles its shaders for each way in which they are first used. The loading scene is the time for that.
    void Rehearse(Camera camera)
    {
        mHasRehearsed = true;
        using var unseen = new RenderTexture(RehearsalSide, RehearsalSide);
        var frame = mTargets.FrameOf(unseen);
        mTargetFrame.Begin(unseen.Size, Antialiasing.High);
        mWorld.Rehearse(camera, unseen.Size / 2);
        mTargetFrame.End(frame);
        mGl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        mWorld.Rehearse(camera, unseen.Size);
    }

    // The world goes first. A driver in software paints it on other threads, while this one draws pictures and lays out the
    // interface. After pictures, which come and go, that driver would also keep the world in other memory than in the frame
    // before, and stand still to get it.
    void Draw(uint frame, Antialiasing edges)
    {
        DrawCalls.Reset();
        if (Camera.Main is not { } camera) Clear(frame);
        else DrawWorld(camera, Screen.Size, frame, edges == Antialiasing.None ? null : mWindowFrame, edges);
        mGl.Flush();
        DrawTargets(onlyNew: false, edges);
        PaintInterface();
        mGl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        mGl.Viewport(0, 0, (uint)Screen.Size.X, (uint)Screen.Size.Y);
        mQuads.Draw(Screen.Size);
        TidyMemory();
    }

    void DrawTargets(bool onlyNew, Antialiasing windowEdges)
    {
        mTargets.FreeReleased();
        mPictures.FreeReleased();
        mWindowFrame.FreeUnused();
        mTargetFrame.FreeUnused();
        for (var i = 0; i < Camera.All.Count; i++)
        {
            if (Camera.All[i] is not { Draws: true, Target: { Released: false } target } camera) continue;
            var isNew = mTargets.TextureOf(target) == 0;
            if (onlyNew && !isNew) continue;
            // A picture that fills the window costs as much as the window, and has its edges.
            var (smooth, edges) = target.Size == Screen.Size ? (mWindowFrame, windowEdges) : (mTargetFrame, Antialiasing.High);
            // Joining a new picture's scenery and finding room for it is work enough for one frame.
            if (isNew && !camera.Glances && (mWorld.Prepare(camera) | smooth.Prepare(target.Size, edges))) continue;
            DrawWorld(camera, target.Size, mTargets.FrameOf(target), smooth, edges);
        }
    }

    void DrawWorld(Camera camera, Vector2 size, uint frame, SmoothFrame? smooth, Antialiasing edges)
    {
        if (smooth != null) smooth.Begin(size, edges);
        else mGl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        mWorld.Draw(camera, size);
        if (camera == Camera.Main)
            foreach (var overlay in Camera.Overlays)
                if (overlay is { Running: true, Draws: true }) mWorld.Draw(overlay, size, over: true);
        if (size == Screen.Size) TidyMemory();
        smooth?.End(frame);
    }

    // In the middle of a picture, while a driver in software holds what it needs for every frame. Between two frames that
    // would be given back too, and the next one would stand still to get it again.
    void TidyMemory()
    {
        var due = mTidiedAt + (WorkClock.IsFrameLight ? SecondsBetweenTidying : MostSecondsBetweenTidying);
        if (!OperatingSystem.IsLinux() || Time.RealNow < due) return;
        mTidiedAt = Time.RealNow;
        Linux.ReturnFreeMemory();
    }

    void Clear(uint frame)
    {
        mGl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        mGl.ClearColor(0, 0, 0, 1);
        mGl.Clear(ClearBufferMask.ColorBufferBit);
    }

    void PaintInterface()
    {
        // Everything in the atlas was drawn for the window's scale.
        if (mScale != Screen.Scale && mScale != 0) mAtlas.Restart(mAtlas.Side);
        mScale = Screen.Scale;
        // A larger atlas is mostly needed for a moment. Where it is needed for good, a smaller one is tried ever more seldom.
        var shrinks = mAtlas.Side > AtlasSide && Time.RealNow > mAtlasGrewAt + mSecondsToShrink;
        if (shrinks) mAtlas.Restart(mAtlas.Side / 2);
        for (var tries = 0; ; tries++)
        {
            mQuads.Clear();
            mPainter.Paint();
            if (!mAtlas.Full || tries > 3) break;
            if (tries > 0) mAtlasGrewAt = Time.RealNow;
            mAtlas.Restart(tries > 0 ? mAtlas.Side * 2 : mAtlas.Side);
        }
        if (shrinks && mAtlasGrewAt == Time.RealNow) mSecondsToShrink *= 4;
        mAtlas.Upload();
        mDrawings.ReadAhead();
    }
}
