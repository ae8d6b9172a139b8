using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Draws the world that a camera stands in: sky, ground, shadows, figures, light.</summary>
sealed unsafe class WorldRenderer : IDisposable
{
    // Light left at the feet, as seen; .55 in linear light.
    const float Feet = .76f;

    // Places of what a shader of the world is told, whichever it is.
    readonly record struct Told(
        ShaderProgram Program, int Camera, int Sun, int Eye, int Haze, int Air, int SunTint, int ShadeTint, int Time)
    {
        public static Told By(ShaderProgram program) => new(program, program.Find("camera"), program.Find("sun"),
            program.Find("eye"), program.Find("haze"), program.Find("air"), program.Find("sunTint"),
            program.Find("shadeTint"), program.Find("time"));
    }

    readonly GL mGl;
    readonly Told mUnits, mScenery, mUnitShadows, mSceneryShadows;
    readonly ShaderProgram mFlat;
    readonly int mCanvas;
    readonly WorldLens mLens = new();
    readonly WorldUnits mFigures;
    readonly Dictionary<Air, WorldBackdrop> mBackdrops = [];
    readonly WorldPlace mPlace;
    readonly ShaderProgram mSoft;
    readonly int mSoftCamera;
    readonly WorldParticles mParticles;
    readonly SolidCopy mSolid;

    public WorldRenderer(GL gl)
    {
        mGl = gl;
        mUnits = Told.By(new(gl, WorldShaders.Units, WorldShaders.Surface));
        mScenery = Told.By(new(gl, WorldShaders.Scenery, WorldShaders.Surface));
        mUnitShadows = Told.By(new(gl, WorldShaders.UnitShadows, WorldShaders.ShadowSurface));
        mSceneryShadows = Told.By(new(gl, WorldShaders.SceneryShadows, WorldShaders.ShadowSurface));
        mFlat = new(gl, WorldShaders.Backdrop, WorldShaders.Plain);
        mCanvas = mFlat.Find("canvas");
        mFigures = new(gl);
        mPlace = new(gl);
        mSoft = new(gl, WorldShaders.Particles, WorldShaders.Soft);
        mSoftCamera = mSoft.Find("camera");
        mParticles = new(gl);
        mSolid = new(gl);
    }

    /// <summary>Joins the scenery that a camera sees; false when there was nothing to do.</summary>
    public bool Prepare(Camera camera) => mPlace.Show(camera.Subject == null ? Air.Around(camera) ?? Air.Plain : null);

    /// <summary>Fills what is bound with what the camera sees, `size` pixels large, or draws it over what is there.</summary>
    public void Draw(Camera camera, Vector2 size, bool over = false)
    {
        var view = camera.View * camera.Projection;
        mLens.Look(camera, view);
        mFigures.Gather(mLens, few: camera.Target != null);
        mParticles.Gather(camera, mLens);
        DrawGathered(camera, view, size, over);
    }

    /// <summary>Draws the camera's scenery with figures and particles of every kind, which cover no pixel.</summary>
    public void Rehearse(Camera camera, Vector2 size)
    {
        mFigures.GatherSamples();
        mParticles.GatherSample();
        DrawGathered(camera, camera.View * camera.Projection, size, over: false);
    }

    public void Dispose()
    {
        foreach (var told in new[] { mUnits, mScenery, mUnitShadows, mSceneryShadows }) told.Program.Dispose();
        foreach (var backdrop in mBackdrops.Values) backdrop.Dispose();
        mFlat.Dispose();
        mFigures.Dispose();
        mPlace.Dispose();
        mSoft.Dispose();
        mParticles.Dispose();
        mSolid.Dispose();
    }

    void DrawGathered(Camera camera, Matrix4x4 view, Vector2 size, bool over)
    {
        var air = Air.Around(camera) ?? Air.Plain;
        Prepare(camera);
        mGl.Viewport(0, 0, (uint)size.X, (uint)size.Y);
        // The frame may be larger than the picture.
        mGl.Enable(EnableCap.ScissorTest);
        mGl.Scissor(0, 0, (uint)size.X, (uint)size.Y);
        mGl.DepthMask(true);
        mGl.StencilMask(255);
        // What is drawn into a texture stands before whatever shows it.
        var back = camera.Target == null ? air.HazeColour : default;
        mGl.ClearColor(back.R, back.G, back.B, back.A);
        if (!over) mGl.Clear(ClearBufferMask.ColorBufferBit);
        mGl.Clear(ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        mGl.Disable(EnableCap.ScissorTest);
        mGl.Disable(EnableCap.DepthTest);
        mGl.Disable(EnableCap.CullFace);
        var backdrop = over || camera.Target == null && !RenderSwitches.Sky ? null : BackdropOf(air);
        BeginFlat(camera, size);
        backdrop?.DrawSky();

        mGl.Enable(EnableCap.DepthTest);
        mGl.Enable(EnableCap.CullFace);
        mGl.FrontFace(FrontFaceDirection.CW);
        Use(mScenery, camera, view, air, feet: 1);
        mPlace.DrawGround();
        Use(mUnits, camera, view, air, feet: 1);
        mFigures.Mesh.Draw(UnitLayer.Flat);
        DrawShadows(camera, view, air);
        Use(mScenery, camera, view, air, Feet);
        mPlace.DrawThings();
        // A driver in software paints all this on other threads, while it works out the figures on this one.
        if (camera.Target == null) mGl.Flush();
        Use(mUnits, camera, view, air, Feet);
        mFigures.Mesh.Draw(UnitLayer.Standing);
        if (!over && camera.Target == null) mSolid.Take(size);
        mGl.Enable(EnableCap.Blend);
        MixByOpacity();
        mFigures.Mesh.Draw(UnitLayer.Faded);
        DrawParticles(view);
        mGl.Disable(EnableCap.Blend);
        mGl.Disable(EnableCap.DepthTest);
        mGl.Disable(EnableCap.CullFace);
        BeginFlat(camera, size);
        backdrop?.DrawVignette();
        mGl.BindVertexArray(0);
    }

    // Darkens each pixel once, however many shadows lie on it. What faces the sun also faces up when it lies flat, so half of
    // each figure is enough.
    void DrawShadows(Camera camera, Matrix4x4 view, Air air)
    {
        mGl.Enable(EnableCap.StencilTest);
        mGl.StencilFunc(StencilFunction.Equal, 0, 255);
        mGl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
        mGl.Enable(EnableCap.Blend);
        mGl.BlendFunc(BlendingFactor.DstColor, BlendingFactor.Zero);
        mGl.DepthMask(false);
        Use(mSceneryShadows, camera, view, air, Feet);
        mPlace.DrawShadows();
        Use(mUnitShadows, camera, view, air, Feet);
        if (RenderSwitches.UnitShadows) mFigures.Mesh.DrawShadows();
        mGl.DepthMask(true);
        mGl.Disable(EnableCap.Blend);
        mGl.Disable(EnableCap.StencilTest);
    }

    void DrawParticles(Matrix4x4 view)
    {
        if (!mParticles.Any) return;
        mGl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        mGl.DepthMask(false);
        mGl.Disable(EnableCap.CullFace);
        mSoft.Use();
        mGl.UniformMatrix4(mSoftCamera, 1, false, (float*)&view);
        mParticles.Draw();
        mGl.DepthMask(true);
    }

    void Use(in Told told, Camera camera, Matrix4x4 view, Air air, float feet)
    {
        told.Program.Use();
        mGl.UniformMatrix4(told.Camera, 1, false, (float*)&view);
        mGl.Uniform3(told.Sun, air.Sun);
        if (told.Eye < 0) return;
        mGl.Uniform3(told.Eye, camera.Transform.Position);
        mGl.Uniform3(told.SunTint, Paint.Linear(air.Sunlight));
        mGl.Uniform3(told.ShadeTint, Paint.Linear(air.Shade));
        mGl.Uniform1(told.Time, (float)(Time.Now % Math.Tau));
        mGl.Uniform3(told.Haze, Paint.Linear(air.HazeColour));
        mGl.Uniform3(told.Air, new Vector3(air.Haze.X, 1 / (air.Haze.Y - air.Haze.X), feet));
    }

    // The window shows the middle of the canvas, a picture in the interface its top.
    void BeginFlat(Camera camera, Vector2 size)
    {
        mFlat.Use();
        var canvas = size / Screen.Scale;
        var shift = camera.Target == null ? 0 : (canvas.Y - Screen.Reference.Y) / 2;
        mGl.Uniform3(mCanvas, new Vector3(canvas, shift));
        MixByOpacity();
    }

    // Translucent things leave a picture as opaque as it was. Else what lies behind it, or behind the window, shines through.
    void MixByOpacity() => mGl.BlendFuncSeparate(
        BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);

    WorldBackdrop BackdropOf(Air air)
    {
        if (mBackdrops.TryGetValue(air, out var known)) return known;
        foreach (var gone in mBackdrops.Keys.Where(old => !old.Alive).ToArray())
        {
            mBackdrops.Remove(gone, out var old);
            old!.Dispose();
        }
        return mBackdrops[air] = new(mGl, air);
    }
}
