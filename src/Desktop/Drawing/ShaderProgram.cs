/*
 * Compiles a vertex and a fragment shader and links them into one program, throwing with the
 * driver's log when either step fails.
 */
using Silk.NET.OpenGL;

namespace OrvDesktop;

/// <summary>A pair of shaders, compiled and linked.</summary>
sealed class ShaderProgram : IDisposable
{
    readonly GL mGl;
    readonly uint mId;

    public ShaderProgram(GL gl, string vertex, string fragment)
    {
        mGl = gl;
        mId = gl.CreateProgram();
        var parts = new[] { Compile(ShaderType.VertexShader, vertex), Compile(ShaderType.FragmentShader, fragment) };
        foreach (var part in parts) gl.AttachShader(mId, part);
        gl.LinkProgram(mId);
        // Only marks them: OpenGL keeps an attached shader until its program is deleted.
        foreach (var part in parts) gl.DeleteShader(part);
        if (gl.GetProgram(mId, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidOperationException(gl.GetProgramInfoLog(mId));
    }

    /// <summary>
    /// Must come before setting a uniform, which goes to the program in use.
    /// </summary>
    public void Use() => mGl.UseProgram(mId);

    /// <summary>
    /// Gives -1 for a uniform the linked program does not use; OpenGL ignores values set there.
    /// </summary>
    public int Find(string uniform) => mGl.GetUniformLocation(mId, uniform);

    public void Dispose() => mGl.DeleteProgram(mId);

    uint Compile(ShaderType type, string source)
    {
        var shader = mGl.CreateShader(type);
        mGl.ShaderSource(shader, source);
        mGl.CompileShader(shader);
        if (mGl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidOperationException(mGl.GetShaderInfoLog(shader));
        return shader;
    }
}
