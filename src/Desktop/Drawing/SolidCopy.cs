/*
 * Blits the colours and depths of the frame being drawn into two textures of its own, so that they
 * can be sampled. Take returns at once unless a render switch asks for either, and makes new
 * storage through Attach when the size differs from the last one. The blit reads from whatever
 * framebuffer is bound for reading, so that must be the frame being drawn.
 */
using System.Numerics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Keeps the colours and depths of the solid world in textures, while a scene asks for them.</summary>
sealed unsafe class SolidCopy(GL gl) : IDisposable
{
    readonly uint mFrame = gl.GenFramebuffer();
    Vector2 mSize;

    public uint Colours { get; } = gl.GenTexture();

    public uint Depths { get; } = gl.GenTexture();

    /// <summary>Copies from the frame that is being drawn, and goes on there.</summary>
    public void Take(Vector2 size)
    {
        var wanted = (RenderSwitches.OpaqueTexture ? ClearBufferMask.ColorBufferBit : 0)
            | (RenderSwitches.DepthTexture ? ClearBufferMask.DepthBufferBit : 0);
        if (wanted == 0) return;
        // The draw binding alone is swapped and put back; the read binding stays as the source.
        var drawn = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, mFrame);
        if (size != mSize)
        {
            // Attach reads mSize, so this comes first. Both textures get room even if one is
            // wanted, so the other switch can go on later at the same size.
            mSize = size;
            Attach(Colours, FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8,
                PixelFormat.Rgba, PixelType.UnsignedByte);
            Attach(Depths, FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8,
                PixelFormat.DepthStencil, PixelType.UnsignedInt248);
        }
        var (width, height) = ((int)size.X, (int)size.Y);
        // OpenGL blits depths with no filter but Nearest.
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, wanted, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, drawn);
    }

    public void Dispose()
    {
        gl.DeleteFramebuffer(mFrame);
        gl.DeleteTextures([Colours, Depths]);
    }

    void Attach(uint texture, FramebufferAttachment place, InternalFormat kept, PixelFormat format, PixelType type)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, kept, (uint)mSize.X, (uint)mSize.Y, 0, format, type, null);
        // The default filter expects mipmaps, and with this single level the texture would be
        // incomplete.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Nearest);
        gl.FramebufferTexture2D(FramebufferTarget.DrawFramebuffer, place, TextureTarget.Texture2D, texture, 0);
    }
}
