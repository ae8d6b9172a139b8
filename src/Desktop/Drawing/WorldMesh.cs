/*
 * Puts a scenery mesh into buffers once and then draws runs of it, counted in facets. The
 * constructor binds the vertex array and both buffers before Fill, because Open sizes and maps
 * whatever is bound to its target. UnitMesh shares DescribeCorners, so a change there reaches the
 * figures as well.
 */
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Facets on the graphics card.</summary>
sealed unsafe class WorldMesh : IDisposable
{
    readonly GL mGl;
    readonly uint mArray, mVertices, mIndices;

    public WorldMesh(GL gl, SceneryMesh mesh)
    {
        mGl = gl;
        (mArray, mVertices, mIndices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(mArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mVertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, mIndices);
        // An empty mesh gets no storage, as there would be nothing to map; draw it with a count of
        // 0.
        if (mesh.Indices > 0) Fill(mesh);
        DescribeCorners(gl);
        gl.BindVertexArray(0);
    }

    /// <summary>Tells how corners lie in the buffer that is bound.</summary>
    public static void DescribeCorners(GL gl)
    {
        var size = (uint)sizeof(FacetVertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Byte, true, size, (void*)12);
        gl.VertexAttribIPointer(2, 1, VertexAttribIType.UnsignedByte, size, (void*)15);
        gl.VertexAttribPointer(3, 3, VertexAttribPointerType.UnsignedShort, true, size, (void*)16);
        gl.VertexAttribIPointer(4, 2, VertexAttribIType.UnsignedByte, size, (void*)22);
        for (var i = 0u; i < 5; i++) gl.EnableVertexAttribArray(i);
    }

    /// <summary>Draws a run of facets.</summary>
    public void Draw(int first, int count)
    {
        if (count == 0) return;
        mGl.BindVertexArray(mArray);
        using var call = DrawCalls.Begin();
        // The start counts in bytes: facet 10 begins at index 30, which is byte 120.
        mGl.DrawElements(PrimitiveType.Triangles, (uint)count * 3, DrawElementsType.UnsignedInt,
            (void*)(first * 3 * sizeof(uint)));
    }

    public void Dispose()
    {
        mGl.DeleteVertexArray(mArray);
        mGl.DeleteBuffer(mVertices);
        mGl.DeleteBuffer(mIndices);
    }

    void Fill(SceneryMesh mesh)
    {
        var corners = Open(BufferTargetARB.ArrayBuffer, mesh.Corners * sizeof(FacetVertex));
        var indices = Open(BufferTargetARB.ElementArrayBuffer, mesh.Indices * sizeof(uint));
        // Pieces are written at the same time into shared spans, so each has to keep to its own
        // range. Parallel.For returns when all are done, so the unmapping cannot come too early.
        Parallel.For(0, mesh.Pieces, piece => mesh.Write(piece, new(corners, mesh.Corners), new(indices, mesh.Indices)));
        mGl.UnmapBuffer(BufferTargetARB.ArrayBuffer);
        mGl.UnmapBuffer(BufferTargetARB.ElementArrayBuffer);
    }

    void* Open(BufferTargetARB buffer, int bytes)
    {
        mGl.Expect(bytes);
        mGl.BufferData(buffer, (nuint)bytes, null, BufferUsageARB.StaticDraw);
        var room = mGl.MapBuffer(buffer, BufferAccessARB.WriteOnly);
        return room != null ? room : throw new InvalidOperationException("The graphics card has no room for the scenery.");
    }
}
