using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>A frame with several samples for each pixel, so that edges of the world are smooth wherever it is shown.</summary>
/// <remarks>A smaller picture takes its corner, since a driver in software is slow to make room.</remarks>
sealed class SmoothFrame(GL gl) : IDisposable
{
    const double SecondsKept = 10;
    const int BytesInSample = 4, Tile = 64;

    readonly uint mFrame = gl.GenFramebuffer(), mColour = gl.GenRenderbuffer(), mDepth = gl.GenRenderbuffer();
    Vector2 mSize, mRoom, mWanted;
    Task<long[]>? mReserved;
    uint mSamples;
    double mUsedAt;

    /// <summary>Begins to find room for a picture of the next frame; false when that is not necessary.</summary>
    public bool Prepare(Vector2 size, Antialiasing edges)
    {
        mUsedAt = Time.RealNow;
        if (Vector2.LessThanOrEqualAll(size, mWanted)) return false;
        mWanted = Vector2.Max(mWanted, size);
        SoftwareDriver.Release(ref mReserved);
        mReserved = gl.Reserve(BytesOf(mWanted, (uint)edges), count: 2);
        return true;
    }

    /// <summary>What follows is drawn here.</summary>
    public void Begin(Vector2 size, Antialiasing edges)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, mFrame);
        (mSize, mWanted, mUsedAt) = (size, Vector2.Max(mWanted, size), Time.RealNow);
        MakeRoom(Vector2.LessThanOrEqualAll(size, mRoom) ? mRoom : mWanted, (uint)edges);
    }

    /// <summary>Gives its room back when nothing has been drawn here for a while.</summary>
    public void FreeUnused()
    {
        if (Time.RealNow <= mUsedAt + SecondsKept) return;
        SoftwareDriver.Release(ref mReserved);
        MakeRoom(mWanted = Vector2.One, mSamples);
    }

    /// <summary>Puts the picture into another frame of the same size and goes on there.</summary>
    public void End(uint frame)
    {
        var (width, height) = ((int)mSize.X, (int)mSize.Y);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, frame);
        // A driver in software paints here what it has put off so far.
        using var call = DrawCalls.InDriver();
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
    }

    public void Dispose()
    {
        SoftwareDriver.Release(ref mReserved);
        gl.DeleteFramebuffer(mFrame);
        gl.DeleteRenderbuffer(mColour);
        gl.DeleteRenderbuffer(mDepth);
    }

    static long BytesOf(Vector2 room, uint samples) => Tiled(room.X) * Tiled(room.Y) * Math.Max(samples, 1) * BytesInSample;

    static long Tiled(float pixels) => (long)MathF.Ceiling(pixels / Tile) * Tile;

    void MakeRoom(Vector2 room, uint samples)
    {
        if ((room, samples) == (mRoom, mSamples)) return;
        (mRoom, mSamples) = (room, samples);
        SoftwareDriver.Release(ref mReserved);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, mFrame);
        Attach(mColour, InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        Attach(mDepth, InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
    }

    void Attach(uint buffer, InternalFormat format, FramebufferAttachment place)
    {
        using var call = DrawCalls.InDriver();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.Expect(BytesOf(mRoom, mSamples));
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, mSamples, format, (uint)mRoom.X, (uint)mRoom.Y);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
    }
}
