using System.Runtime.InteropServices;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>How a figure is drawn: lying on the ground, standing and throwing a shadow, or see-through.</summary>
enum UnitLayer { Flat, Standing, Faded }

/// <summary>The facets of all figures in view as one mesh. Each corner knows its figure, so an army is one call.</summary>
/// <remarks>It is put together anew only when somebody comes or goes; how they move is none of its business.</remarks>
sealed unsafe class UnitMesh : IDisposable
{
    const int Layers = 3, Shadows = Layers;

    // So many times the corners it had are worth telling the driver of.
    const float Growth = 1.25f;

    readonly record struct Part(FigureMesh Mesh, int Row, int Layer);

    readonly GL mGl;
    readonly uint mArray, mCornerBuffer, mRowBuffer, mIndexBuffer;
    readonly List<FacetVertex> mCorners = [];
    readonly List<uint> mRows = [], mIndices = [], mShadowIndices = [];
    readonly (int First, int Count)[] mRuns = new (int, int)[Layers + 1];
    List<Part> mParts = [], mJoined = [];

    public UnitMesh(GL gl)
    {
        mGl = gl;
        (mArray, mCornerBuffer, mRowBuffer, mIndexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, mIndexBuffer);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mCornerBuffer);
        WorldMesh.DescribeCorners(gl);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mRowBuffer);
        gl.VertexAttribIPointer(5, 1, VertexAttribIType.UnsignedInt, 0, (void*)0);
        gl.EnableVertexAttribArray(5);
        gl.BindVertexArray(0);
    }

    public void Clear() => mParts.Clear();

    /// <summary>Adds facets that are posed by this row of the table of figures.</summary>
    public void Add(FigureMesh mesh, int row, UnitLayer layer) => mParts.Add(new(mesh, row, (int)layer));

    /// <summary>Makes what was added ready to draw.</summary>
    public void Join()
    {
        if (CollectionsMarshal.AsSpan(mParts).SequenceEqual(CollectionsMarshal.AsSpan(mJoined))) return;
        (mParts, mJoined) = (mJoined, mParts);
        var cornersBefore = mCorners.Count;
        mCorners.Clear();
        mRows.Clear();
        mIndices.Clear();
        mShadowIndices.Clear();
        for (var layer = 0; layer < Layers; layer++)
        {
            var first = mIndices.Count;
            foreach (var part in mJoined)
                if (part.Layer == layer) Join(part);
            mRuns[layer] = (first, mIndices.Count - first);
        }
        mRuns[Shadows] = (mIndices.Count, mShadowIndices.Count);
        mIndices.AddRange(mShadowIndices);
        mGl.BindVertexArray(mArray);
        var hasGrown = mCorners.Count > cornersBefore * Growth;
        if (hasGrown) mGl.Expect(mCorners.Count * sizeof(FacetVertex));
        Upload<FacetVertex>(mCornerBuffer, mCorners);
        Upload<uint>(mRowBuffer, mRows);
        mGl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(mIndices), BufferUsageARB.DynamicDraw);
        if (hasGrown) mGl.ExpectFacets(mIndices.Count / 3);
    }

    public void Draw(UnitLayer layer) => Draw((int)layer);

    public void DrawShadows() => Draw(Shadows);

    public void Dispose()
    {
        mGl.DeleteVertexArray(mArray);
        mGl.DeleteBuffer(mCornerBuffer);
        mGl.DeleteBuffer(mRowBuffer);
        mGl.DeleteBuffer(mIndexBuffer);
    }

    // A shadow is thrown by the first facets of who stands.
    void Join(in Part part)
    {
        var (mesh, corner) = (part.Mesh.Mesh, (uint)mCorners.Count);
        mCorners.AddRange(mesh.Vertices);
        Extend(mRows, mesh.Vertices.Length).Fill((uint)part.Row);
        AddIndices(mIndices, mesh.Indices, corner);
        if (part.Layer == (int)UnitLayer.Standing)
            AddIndices(mShadowIndices, mesh.Indices[..(part.Mesh.ShadowCount * 3)], corner);
    }

    static void AddIndices(List<uint> to, ReadOnlySpan<uint> indices, uint corner)
    {
        var added = Extend(to, indices.Length);
        for (var i = 0; i < indices.Length; i++) added[i] = indices[i] + corner;
    }

    static Span<uint> Extend(List<uint> list, int by)
    {
        var before = list.Count;
        CollectionsMarshal.SetCount(list, before + by);
        return CollectionsMarshal.AsSpan(list)[before..];
    }

    void Upload<T>(uint buffer, List<T> items) where T : unmanaged
    {
        mGl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        mGl.BufferData<T>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(items), BufferUsageARB.DynamicDraw);
    }

    void Draw(int run)
    {
        var (first, count) = mRuns[run];
        if (count == 0) return;
        using var call = DrawCalls.Begin();
        mGl.BindVertexArray(mArray);
        mGl.DrawElements(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(uint)));
    }
}
