using System.Collections.Concurrent;
using System.Text;
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>
/// A shader pass's programs, linked on first use: one for each vertex mode and each setting of its boolean uniforms, which are
/// compiled in as constants. Software rasterisers run both sides of every branch, so with one program for all, each rigid vertex
/// would pay for skinning and each widget for a mask.
/// </summary>
internal sealed partial class GlPass(GL gl, ConcurrentQueue<GlResource> abandoned, ShaderPass pass)
{
    private readonly string[] switches =
        [.. BooleanUniform.Matches(pass.VertexCode + pass.FragmentCode).Select(static match => match.Groups[1].Value).Distinct()];

    private readonly Dictionary<(VertexMode, int), GlProgram> programs = [];
    private bool hasFailed;

    [GeneratedRegex(@"\buniform bool (\w+);")]
    private static partial Regex BooleanUniform { get; }

    /// <summary>Null if the pass fails to compile, which is logged once.</summary>
    public GlProgram? ProgramFor(VertexMode mode, ReadOnlySpan<Uniforms> sets)
    {
        int switchedOn = 0;
        for (int i = 0; i < switches.Length; i++)
            switchedOn |= GlProgram.FindVector(sets, switches[i], default).X != 0 ? 1 << i : 0;
        if (programs.TryGetValue((mode, switchedOn), out GlProgram? program) || hasFailed)
            return program;
        string vertexCode = Specialize(pass.VertexCode, mode, switchedOn), fragmentCode = Specialize(pass.FragmentCode, mode, switchedOn);
        program = GlProgram.Link(gl, abandoned, vertexCode, fragmentCode, out string errorLog);
        hasFailed = program is null;
        if (program is null)
            Log.Error($"The shader {pass.Shader.Name} ({pass.Shader.Id}) can't be used: {errorLog.Trim()}");
        else
            programs.Add((mode, switchedOn), program);
        return program;
    }

    private string Specialize(string code, VertexMode mode, int switchedOn)
    {
        // Definitions must follow the version, which is the first line.
        var source = new StringBuilder(code).Insert(code.IndexOf('\n') + 1, $"#define VERTEX_MODE {mode:D}\n");
        for (int i = 0; i < switches.Length; i++)
        {
            string value = (switchedOn >> i & 1) != 0 ? "true" : "false";
            source.Replace($"uniform bool {switches[i]};", $"const bool {switches[i]} = {value};");
        }
        return source.ToString();
    }
}
