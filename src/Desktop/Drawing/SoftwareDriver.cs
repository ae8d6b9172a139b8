using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>What differs where the processor draws instead of a graphics card.</summary>
static class SoftwareDriver
{
    const int LeastPrepared = 256 << 10;

    static readonly string[] sNames = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic"];

    public static bool IsSoftware(this GL gl) => sNames.Any(gl.GetStringS(StringName.Renderer).Contains);

    /// <summary>Goes before a call that makes room: such a driver takes the program's own memory, and fills it at once.</summary>
    public static void Expect(this GL gl, long bytes)
    {
        // It rounds its rows up a little.
        if (bytes >= LeastPrepared && OperatingSystem.IsLinux() && gl.IsSoftware()) Linux.PrepareMemory(bytes + bytes / 16);
    }
}
