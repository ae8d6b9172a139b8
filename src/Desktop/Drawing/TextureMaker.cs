/*
 * Allocates a texture of four bytes per pixel, without contents or mipmaps, and leaves it bound
 * for the caller, who has to delete it.
 */
using Silk.NET.OpenGL;

namespace OrvDesktop;

static unsafe class TextureMaker
{
    /// <summary>An empty texture for pictures of the interface: smooth between its pixels, ending at its edges.</summary>
    public static uint MakeTexture(this GL gl, uint width, uint height)
    {
        const TextureTarget Flat = TextureTarget.Texture2D;
        var texture = gl.GenTexture();
        gl.BindTexture(Flat, texture);
        // Comes before TexImage2D, which takes the memory. A picture of 256 by 256 needs 262144
        // bytes, just enough to be worth preparing.
        gl.Expect(width * height * 4L);
        gl.TexImage2D(Flat, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(Flat, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(Flat, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(Flat, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(Flat, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        return texture;
    }
}
