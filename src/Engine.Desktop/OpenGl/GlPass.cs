using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>
/// A shader pass's programs, one for each vertex mode, linked on first use. Software rasterisers run both sides of every
/// branch, so with one program for all modes each rigid vertex would pay for skinning.
/// </summary>
internal sealed class GlPass(GL gl, ConcurrentQueue<GlResource> abandoned, ShaderPass pass)
{
    private readonly GlProgram?[] programs = new GlProgram?[Enum.GetValues<VertexMode>().Length];
    private bool hasFailed;

    /// <summary>Null if the pass fails to compile, which is logged once.</summary>
    public GlProgram? ProgramFor(VertexMode mode)
    {
        ref GlProgram? program = ref programs[(int)mode];
        if (program is not null || hasFailed)
            return program;
        program = GlProgram.Link(gl, abandoned, pass, mode, out string errorLog);
        hasFailed = program is null;
        if (hasFailed)
            Log.Error($"The shader {pass.Shader.Name} ({pass.Shader.Id}) can't be used: {errorLog.Trim()}");
        return program;
    }
}
