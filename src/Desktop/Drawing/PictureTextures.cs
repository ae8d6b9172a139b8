/*
 * Uploads a picture's pixels when its texture is first asked for, and hands out the same texture
 * until the picture is released. Uploads draw on a budget that BeginFrame sets, so many new
 * pictures spread over several frames. FreeReleased and Dispose both gather pictures in one list,
 * which Free then empties.
 */
using System.Diagnostics;
using OrvEngine;
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>Keeps the graphics card's part of pictures that were read from files.</summary>
sealed unsafe class PictureTextures(GL gl) : IDisposable
{
    readonly Dictionary<Picture, uint> mTextures = [];
    readonly List<Picture> mGone = [];
    double mMillisecondsLeft, mMegabytesLeft;

    public void BeginFrame((int Milliseconds, int Megabytes) budget) => (mMillisecondsLeft, mMegabytesLeft) = budget;

    /// <summary>0 for a picture that has to wait for the next frame, since this one has spent its budget.</summary>
    public uint TextureOf(Picture picture)
    {
        if (mTextures.TryGetValue(picture, out var known)) return known;
        // Asked before the upload, not after, so a picture larger than what is left still goes
        // through and drives the rest below zero. With 4 megabytes left, a picture of 1024 by 1024
        // takes about 4.19, and the next new one gets 0.
        if (mMillisecondsLeft <= 0 || mMegabytesLeft <= 0) return 0;
        var begun = Stopwatch.GetTimestamp();
        var (width, height) = ((uint)picture.Size.X, (uint)picture.Size.Y);
        var made = gl.MakeTexture(width, height);
        fixed (byte* pixels = picture.Pixels)
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, width, height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        mMillisecondsLeft -= Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
        mMegabytesLeft -= picture.Pixels.Length / 1e6;
        return mTextures[picture] = made;
    }

    public void FreeReleased()
    {
        foreach (var picture in mTextures.Keys)
            if (picture.Released) mGone.Add(picture);
        Free();
    }

    public void Dispose()
    {
        mGone.AddRange(mTextures.Keys);
        Free();
    }

    void Free()
    {
        foreach (var picture in mGone)
            if (mTextures.Remove(picture, out var texture)) gl.DeleteTexture(texture);
        mGone.Clear();
    }
}
