using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>What differs where the processor draws instead of a graphics card.</summary>
static class SoftwareDriver
{
    const int LeastPrepared = 256 << 10;

    // It takes a little more than it is asked for.
    const double Rounding = 1.06;

    // It notes the facets of a picture in blocks, and paints them at the end.
    const int BytesInBlock = 64 << 10, FacetsInBlock = 500;

    static readonly string[] sNames = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic"];

    public static bool IsSoftware(this GL gl) => sNames.Any(gl.GetStringS(StringName.Renderer).Contains);

    /// <summary>Goes before a call that makes room: such a driver takes the program's own memory, and fills it at once.</summary>
    public static void Expect(this GL gl, long bytes) => Prepare(gl, (long)(bytes * Rounding), count: 1);

    /// <summary>The same for calls of a later frame, on other threads. The memory is held, lest others take bits of it.</summary>
    public static Task<long[]>? Reserve(this GL gl, long bytes, int count)
    {
        if (!IsWorthPreparing(gl, bytes * count)) return null;
        var rounded = (long)(bytes * Rounding);
        var blocks = Linux.TakeMemory(rounded, count);
        return Task.Run(() => Linux.FillMemory(blocks, rounded));
    }

    /// <summary>Leaves what was reserved to the driver.</summary>
    public static void Release(ref Task<long[]>? reserved)
    {
        if (reserved != null) Linux.FreeMemory(reserved.Result);
        reserved = null;
    }

    /// <summary>Goes before a picture with many more facets than the one before.</summary>
    public static void ExpectFacets(this GL gl, int facets) => Prepare(gl, BytesInBlock, facets / FacetsInBlock);

    static bool IsWorthPreparing(GL gl, long bytes) => bytes >= LeastPrepared && OperatingSystem.IsLinux() && gl.IsSoftware();

    static void Prepare(GL gl, long bytes, int count)
    {
        if (IsWorthPreparing(gl, bytes * count)) Linux.FreeMemory(Linux.FillMemory(Linux.TakeMemory(bytes, count), bytes));
    }
}
