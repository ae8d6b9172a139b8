/*
 * Collects quads in an array on the processor's side and sends them to the graphics card in one
 * go. After Clear, Use opens a batch for a texture and clip rectangle, and Add hands out four
 * vertices that the caller fills. Draw uploads the vertices and issues one call for each batch
 * that can be seen, in the order they were added, so later quads lie over earlier ones. The index
 * buffer holds the same pattern for every quad and is only rebuilt when it is too short.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>A corner of a quad: its pixel in the window, its place in the texture, colour, moonlight.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct Vertex(Vector2 Position, Vector2 Texture, uint Colour, float Grey);

/// <summary>Gathers all quads of a frame and draws them with as few calls as their textures and clip rectangles allow.</summary>
sealed unsafe class QuadBuffer : IDisposable
{
    // Colours of textures are premultiplied. What the player lacks is shown in moonlight: one matrix for all. Light, whose grey
    // is below 0, has no opacity of its own, so it is added to the picture.
    const string VertexShader = """
        #version 330 core
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 texture;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in float grey;
        uniform vec2 window;
        out vec2 at;
        out vec4 tint;
        out float moonlight;
        void main()
        {
            gl_Position = vec4(position / window * 2.0 - 1.0, 0.0, 1.0);
            at = texture;
            tint = vec4(colour.rgb * colour.a, colour.a);
            moonlight = grey;
        }
        """;

    /// <summary>
    /// The last weight of each dot product multiplies opacity, so the tint fades with it: opaque
    /// black becomes (.03, .03, .12) in full moonlight. For light, alpha 0 makes the blending keep
    /// all of what lies below and add the colour to it.
    /// </summary>
    const string FragmentShader = """
        #version 330 core
        in vec2 at;
        in vec4 tint;
        in float moonlight;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec4 c = texture(picture, at) * tint;
            if (moonlight > 0.0)
                c.rgb = mix(c.rgb, vec3(dot(c, vec4(.24, .38, .10, .03)), dot(c, vec4(.24, .38, .11, .03)),
                    dot(c, vec4(.30, .46, .16, .12))), moonlight);
            result = c;
            if (moonlight < -0.5) result.a = 0.0;
        }
        """;

    /// <summary>
    /// First counts vertices, not quads. A batch ends where the next one begins, or at mCount for
    /// the last.
    /// </summary>
    readonly record struct Batch(uint Texture, ClipRect Clip, int First);

    readonly GL mGl;
    readonly ShaderProgram mProgram;
    readonly int mWindow;
    readonly uint mArray, mVertexBuffer, mIndexBuffer;
    readonly List<Batch> mBatches = [];
    Vertex[] mVertices = new Vertex[4096];
    /// <summary>
    /// mCount is in vertices and mIndexedQuads in quads, hence the factor of 4 where they are
    /// compared.
    /// </summary>
    int mCount, mIndexedQuads;

    public QuadBuffer(GL gl)
    {
        mGl = gl;
        mProgram = new(gl, VertexShader, FragmentShader);
        mWindow = mProgram.Find("window");
        mArray = gl.GenVertexArray();
        gl.BindVertexArray(mArray);
        mVertexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, mVertexBuffer);
        var size = (uint)sizeof(Vertex);
        // The offsets 0, 8, 16 and 20 follow the order of the fields in Vertex and must change
        // with them. The colour's four bytes are normalized from 0–255 to 0–1.
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 1, VertexAttribPointerType.Float, false, size, (void*)20);
        for (var i = 0u; i < 4; i++) gl.EnableVertexAttribArray(i);
        mIndexBuffer = gl.GenBuffer();
    }

    public void Clear()
    {
        mBatches.Clear();
        mCount = 0;
    }

    /// <summary>What follows uses this texture and is cut to this rectangle of the window.</summary>
    public void Use(uint texture, ClipRect clip)
    {
        if (mBatches.Count == 0 || mBatches[^1] is var last && (last.Texture != texture || last.Clip != clip))
            mBatches.Add(new(texture, clip, mCount));
    }

    /// <summary>Room for the four corners of a quad, in turn around it.</summary>
    public Span<Vertex> Add()
    {
        // The length stays a multiple of 4, so doubling always makes enough room. A resize moves
        // the vertices to a new array, so a span must be filled before the next Add, or its
        // corners may be lost.
        if (mCount + 4 > mVertices.Length) Array.Resize(ref mVertices, mVertices.Length * 2);
        // Without batching each quad gets a batch of its own, copied from the last one, so Use
        // must have come before.
        if (!RenderSwitches.Batching) mBatches.Add(mBatches[^1] with { First = mCount });
        mCount += 4;
        return mVertices.AsSpan(mCount - 4, 4);
    }

    public void Draw(Vector2 window)
    {
        if (mCount == 0) return;
        mGl.Disable(EnableCap.DepthTest);
        mGl.Disable(EnableCap.CullFace);
        mGl.Disable(EnableCap.StencilTest);
        mGl.Enable(EnableCap.Blend);
        // Source colours are already multiplied by their opacity, so they are added whole: result
        // = source + below * (1 - alpha).
        mGl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        mGl.Enable(EnableCap.ScissorTest);
        mGl.BindVertexArray(mArray);
        mGl.BindBuffer(BufferTargetARB.ArrayBuffer, mVertexBuffer);
        mGl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mVertices.AsSpan(0, mCount), BufferUsageARB.StreamDraw);
        mGl.BindBuffer(BufferTargetARB.ElementArrayBuffer, mIndexBuffer);
        // The binding above belongs to the vertex array, so that array must be bound first.
        // Indices are made for the whole capacity: 4096 vertices give 1024 quads, and nothing is
        // refilled until the count passes 4096.
        if (mIndexedQuads * 4 < mCount) FillIndices(mVertices.Length / 4);
        mProgram.Use();
        mGl.Uniform2(mWindow, window);
        mGl.ActiveTexture(TextureUnit.Texture0);
        for (var i = 0; i < mBatches.Count; i++)
        {
            var (texture, clip, first) = mBatches[i];
            var end = i + 1 < mBatches.Count ? mBatches[i + 1].First : mCount;
            // Keeps the rectangle within the window, and the test below drops empty ones, since
            // OpenGL refuses a negative width or height.
            var min = Vector2.Clamp(clip.Min, Vector2.Zero, window);
            var max = Vector2.Clamp(clip.Max, Vector2.Zero, window);
            if (end == first || max.X <= min.X || max.Y <= min.Y) continue;
            var (x, y) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
            // Rounds both edges and subtracts, instead of rounding the width, so neighbouring
            // rectangles meet without a gap. From 10.4 to 20.6 gives x 10 and width 11.
            mGl.Scissor(x, y, (uint)((int)MathF.Round(max.X) - x), (uint)((int)MathF.Round(max.Y) - y));
            mGl.BindTexture(TextureTarget.Texture2D, texture);
            using var call = DrawCalls.Begin();
            // Four vertices make six indices. From vertex 8 to 20 there are 3 quads, so 18
            // indices, starting at index 12, which is byte 48.
            mGl.DrawElements(PrimitiveType.Triangles, (uint)((end - first) / 4 * 6), DrawElementsType.UnsignedInt,
                (void*)(first / 4 * 6 * sizeof(uint)));
        }
        // Clearing and blitting obey the scissor too, so leaving it on would cut what is drawn
        // next.
        mGl.Disable(EnableCap.ScissorTest);
        mGl.BindVertexArray(0);
    }

    public void Dispose()
    {
        mProgram.Dispose();
        mGl.DeleteVertexArray(mArray);
        mGl.DeleteBuffer(mVertexBuffer);
        mGl.DeleteBuffer(mIndexBuffer);
    }

    void FillIndices(int quads)
    {
        ReadOnlySpan<int> corners = [0, 1, 2, 2, 3, 0];
        var indices = new uint[quads * corners.Length];
        // Two triangles for each quad, sharing the edge from corner 0 to 2. Quad 1 gets 4, 5, 6,
        // 6, 7, 4.
        for (var i = 0; i < indices.Length; i++) indices[i] = (uint)(i / corners.Length * 4 + corners[i % corners.Length]);
        mGl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
        mIndexedQuads = quads;
    }
}
