using OrvEngine;
using Silk.NET.OpenGL;
using Texture = OrvEngine.Texture;

namespace OrvDesktop;

/// <summary>Keeps the graphics card's part of the textures that cameras draw into.</summary>
/// <remarks>They have no depth of their own: cameras draw into a smooth frame first.</remarks>
sealed class RenderTargets(GL gl) : IDisposable
{
    readonly record struct Target(uint Frame, uint Texture);

    readonly Dictionary<RenderTexture, Target> mTargets = [];
    readonly List<RenderTexture> mGone = [];

    /// <summary>0 while nothing has been drawn into it.</summary>
    public uint TextureOf(Texture texture) => mTargets.GetValueOrDefault((RenderTexture)texture).Texture;

    /// <summary>The frame that draws into the texture.</summary>
    public uint FrameOf(RenderTexture texture) => Find(texture).Frame;

    public void FreeReleased()
    {
        foreach (var texture in mTargets.Keys)
            if (texture.Released) mGone.Add(texture);
        foreach (var texture in mGone) Free(texture);
        mGone.Clear();
    }

    public void Dispose()
    {
        mGone.AddRange(mTargets.Keys);
        foreach (var texture in mGone) Free(texture);
    }

    Target Find(RenderTexture texture)
    {
        if (mTargets.TryGetValue(texture, out var known)) return known;
        var made = gl.MakeTexture((uint)texture.Size.X, (uint)texture.Size.Y);
        var target = new Target(gl.GenFramebuffer(), made);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D, made, 0);
        return mTargets[texture] = target;
    }

    void Free(RenderTexture texture)
    {
        mTargets.Remove(texture, out var target);
        gl.DeleteFramebuffer(target.Frame);
        gl.DeleteTexture(target.Texture);
    }
}
