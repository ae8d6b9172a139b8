/*
 * Collects the figures to be drawn into a UnitMesh and writes one row of 35 vectors for each into
 * a buffer texture, from which the unit shaders pose them. Gather or GatherSamples picks the mesh,
 * fills it along with mData, and uploads both; the caller then draws Mesh. Both meshes share one
 * buffer, so what was gathered has to be drawn before the next gathering overwrites the rows.
 */
using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Poses all figures that a camera sees: a row of numbers for each.</summary>
sealed class WorldUnits : IDisposable
{
    /// <summary>
    /// Counted in Vector4, not in floats. The shaders in WorldShaders use the same offsets: 30 for
    /// joints, then three tones, overlay and state.
    /// </summary>
    const int Numbers = 35, Tones = 30, Overlay = 33, State = 34;

    readonly GL mGl;
    readonly UnitMesh mArmy, mFew;
    readonly uint mBuffer, mTexture;
    Vector4[] mData = new Vector4[Numbers * 64];
    int mCount;

    public WorldUnits(GL gl)
    {
        mGl = gl;
        (mArmy, mFew) = (new(gl), new(gl));
        Mesh = mArmy;
        (mBuffer, mTexture) = (gl.GenBuffer(), gl.GenTexture());
    }

    /// <summary>Those who were gathered last.</summary>
    public UnitMesh Mesh { get; private set; }

    /// <summary>Takes in what stands in the camera's world and before its lens.</summary>
    /// <param name="few">A portrait, which must not disturb what is known of the army.</param>
    public void Gather(WorldLens lens, bool few)
    {
        Mesh = few ? mFew : mArmy;
        Mesh.Clear();
        mCount = 0;
        for (var i = 0; i < Figure.All.Count; i++)
        {
            var figure = Figure.All[i];
            if (figure.Model != null && figure.Alpha > 0 && lens.Sees(figure))
                Add(figure, far: figure.Far && !lens.IsNear(figure));
        }
        Upload();
    }

    /// <summary>A figure in every layer, shrunk to a point.</summary>
    public void GatherSamples()
    {
        Mesh = mFew;
        Mesh.Clear();
        // The row is all zeros, so place() puts every corner at the origin and no triangle has any
        // area, yet each layer is really drawn.
        mCount = 1;
        mData.AsSpan(0, Numbers).Clear();
        if (Figures.All.FirstOrDefault() is { } model)
            foreach (var layer in Enum.GetValues<UnitLayer>()) Mesh.Add(model.Near, row: 0, layer);
        Upload();
    }

    public void Dispose()
    {
        mArmy.Dispose();
        mFew.Dispose();
        mGl.DeleteBuffer(mBuffer);
        mGl.DeleteTexture(mTexture);
    }

    void Upload()
    {
        Mesh.Join();
        // With no rows the old ones stay in the buffer, but the joined mesh is empty and refers to
        // none of them.
        if (mCount == 0) return;
        mGl.BindBuffer(BufferTargetARB.TextureBuffer, mBuffer);
        mGl.BufferData<Vector4>(BufferTargetARB.TextureBuffer, mData.AsSpan(0, mCount * Numbers), BufferUsageARB.StreamDraw);
        mGl.BindTexture(TextureTarget.TextureBuffer, mTexture);
        mGl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, mBuffer);
    }

    void Add(Figure figure, bool far)
    {
        // Flat is asked first, so a flat figure stays in that layer even when its alpha is below
        // 1.
        var layer = figure.Flat ? UnitLayer.Flat : figure.Alpha < 1 ? UnitLayer.Faded : UnitLayer.Standing;
        // The body and all that is worn refer to row mCount, so Write, which fills that row and
        // moves the count on, has to come last.
        Mesh.Add(far ? figure.Model!.Far : figure.Model!.Near, mCount, layer);
        for (var i = 0; i < figure.Worn.Count; i++)
            Mesh.Add(far ? figure.Worn[i].Far : figure.Worn[i].Near, mCount, layer);
        Write(figure);
    }

    void Write(Figure figure)
    {
        // There is room for 64 figures at first; the 65th doubles it. One doubling is enough,
        // since rows are added singly.
        if ((mCount + 1) * Numbers > mData.Length) Array.Resize(ref mData, mData.Length * 2);
        var into = mData.AsSpan(mCount++ * Numbers, Numbers);
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        figure.Pose(joints);
        for (var i = 0; i < joints.Length; i++)
        {
            ref readonly var m = ref joints[i];
            // Numerics multiplies a row vector by the matrix, so each column goes into one vector
            // and the shader gets x, y and z by one dot product each. The fourth number is the
            // shift, which directions drop by having a w of 0.
            into[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            into[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            into[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
        into[Tones] = new(figure.Tones.Middle, 0);
        into[Tones + 1] = new(figure.Tones.Dark, 0);
        into[Tones + 2] = new(figure.Tones.Light, 0);
        into[Overlay] = new(Paint.Linear(figure.Overlay), figure.Overlay.A);
        into[State] = new(figure.Flash, figure.Alpha, 0, 0);
    }
}
