/*
 * Gather sorts the visible figures into kinds, writes their poses and colours into one array and
 * uploads it as a buffer texture. Draw and DrawShadows then issue one instanced call per kind that
 * has figures. They rely on the lists and offsets of the latest Gather, so it has to run first for
 * each camera.
 */
using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Poses all figures that a camera sees and draws each kind of them with one call.</summary>
sealed unsafe class WorldUnits : IDisposable
{
    /// <summary>
    /// Offsets in a figure's block, counted in Vector4. The joints come first, three vectors each,
    /// so there is room for ten before Tones. Whatever reads the texture has to keep to the same
    /// layout.
    /// </summary>
    const int Numbers = 35, Tones = 30, Overlay = 33, State = 34;

    sealed class Kind(FigureMesh mesh, WorldMesh drawn)
    {
        public readonly FigureMesh Mesh = mesh;
        public readonly WorldMesh Drawn = drawn;
        public readonly List<Figure> Figures = [];
        /// <summary>
        /// Where the kind's block begins in mData, counted in figures.
        /// </summary>
        public int First;
    }

    readonly GL mGl;
    readonly Dictionary<(FigureMesh Mesh, bool Flat, bool Faded), Kind> mKinds = [];
    /// <summary>
    /// Kinds that differ only in Flat or Faded share one uploaded mesh, so meshes are freed from
    /// here and not through the kinds.
    /// </summary>
    readonly Dictionary<FigureMesh, WorldMesh> mMeshes = [];
    readonly uint mBuffer, mTexture;
    Vector4[] mData = new Vector4[Numbers * 64];
    int mCount;

    public WorldUnits(GL gl)
    {
        mGl = gl;
        (mBuffer, mTexture) = (gl.GenBuffer(), gl.GenTexture());
    }

    /// <summary>Takes in what stands in the camera's world and before its lens.</summary>
    public void Gather(WorldLens lens)
    {
        foreach (var kind in mKinds.Values) kind.Figures.Clear();
        for (var i = 0; i < Figure.All.Count; i++)
        {
            var figure = Figure.All[i];
            if (figure.Model != null && figure.Alpha > 0 && lens.Sees(figure)) KindOf(figure).Figures.Add(figure);
        }
        mCount = 0;
        foreach (var kind in mKinds.Values)
        {
            // Figures of a kind lie side by side: with three in the first kind and two in the
            // second, First is 0 and 3.
            kind.First = mCount;
            foreach (var figure in kind.Figures) Write(figure);
        }
        if (mCount == 0) return;
        mGl.BindBuffer(BufferTargetARB.TextureBuffer, mBuffer);
        mGl.BufferData<Vector4>(BufferTargetARB.TextureBuffer, mData.AsSpan(0, mCount * Numbers), BufferUsageARB.StreamDraw);
        mGl.BindTexture(TextureTarget.TextureBuffer, mTexture);
        mGl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, mBuffer);
    }

    /// <summary>Draws the lying ones, the standing ones, or those that are see-through.</summary>
    public void Draw(int first, bool flat, bool faded = false)
    {
        foreach (var (key, kind) in mKinds)
        {
            if (key.Flat != flat || key.Faded != faded || kind.Figures.Count == 0) continue;
            // Instances count from 0 in each call, so the shader is told where this kind begins.
            mGl.Uniform1(first, kind.First);
            kind.Drawn.Draw(0, kind.Mesh.Count, kind.Figures.Count);
        }
    }

    public void DrawShadows(int first)
    {
        foreach (var (key, kind) in mKinds)
        {
            // Lying and see-through figures cast no shadow, and the others only with the first
            // ShadowCount of their mesh.
            if (key.Flat || key.Faded || kind.Figures.Count == 0) continue;
            mGl.Uniform1(first, kind.First);
            kind.Drawn.Draw(0, kind.Mesh.ShadowCount, kind.Figures.Count);
        }
    }

    public void Dispose()
    {
        foreach (var mesh in mMeshes.Values) mesh.Dispose();
        mGl.DeleteBuffer(mBuffer);
        mGl.DeleteTexture(mTexture);
    }

    Kind KindOf(Figure figure)
    {
        var mesh = figure.Far ? figure.Model!.Far : figure.Model!.Near;
        // Gather has already left out an alpha of 0, so faded means between 0 and 1.
        var key = (mesh, figure.Flat, figure.Alpha < 1);
        if (mKinds.TryGetValue(key, out var kind)) return kind;
        if (!mMeshes.TryGetValue(mesh, out var drawn)) mMeshes[mesh] = drawn = new(mGl, mesh.Mesh);
        return mKinds[key] = new(mesh, drawn);
    }

    void Write(Figure figure)
    {
        // The array starts with room for 64 figures, and the 65th doubles it. This has to come
        // before the span is taken, which would otherwise point into the old array.
        if ((mCount + 1) * Numbers > mData.Length) Array.Resize(ref mData, mData.Length * 2);
        var into = mData.AsSpan(mCount++ * Numbers, Numbers);
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Joints.Count];
        figure.Pose(joints);
        for (var i = 0; i < joints.Length; i++)
        {
            ref readonly var m = ref joints[i];
            // Matrix4x4 keeps its translation in the fourth row, so each vector here is a column:
            // its dot product with (x, y, z, 1) gives one coordinate. The fourth column is not
            // stored.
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
