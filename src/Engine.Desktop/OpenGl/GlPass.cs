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
    [
        .. ((string[])[pass.CommonCode, pass.VertexCode, pass.FragmentCode])
            .SelectMany(static code => BooleanUniform.Matches(code)).Select(static match => match.Groups[1].Value).Distinct(),
    ];

    private readonly Dictionary<(VertexMode, int), GlProgram> programs = [];

    /// <summary>Null until a program was tried.</summary>
    private bool? compiles;

    [GeneratedRegex(@"\buniform bool (\w+);")]
    private static partial Regex BooleanUniform { get; }

    /// <summary>The trial program isn't kept: draws may never need that one, and it costs the driver up to a megabyte.</summary>
    public bool Compiles()
    {
        if (compiles is null)
            Link(VertexMode.Rigid, switchedOn: 0)?.Dispose();
        return compiles == true;
    }

    /// <summary>Null if the pass fails to compile, which is logged once.</summary>
    public GlProgram? ProgramFor(VertexMode mode, ReadOnlySpan<Uniforms> sets)
    {
        int switchedOn = 0;
        for (int i = 0; i < switches.Length; i++)
            switchedOn |= GlProgram.FindVector(sets, switches[i], default).X != 0 ? 1 << i : 0;
        if (programs.TryGetValue((mode, switchedOn), out GlProgram? program) || compiles == false)
            return program;
        return Link(mode, switchedOn) is { } linked ? programs[(mode, switchedOn)] = linked : null;
    }

    private GlProgram? Link(VertexMode mode, int switchedOn)
    {
        string vertexCode = Complete($"#define VERTEX\n#define VERTEX_MODE {mode:D}\n", pass.VertexCode, switchedOn);
        GlProgram? program = GlProgram.Link(gl, abandoned, vertexCode, Complete("", pass.FragmentCode, switchedOn), out string errorLog);
        compiles = program is not null;
        if (program is null)
            Log.Error($"The shader {pass.Shader.Name} ({pass.Shader.Id}) can't be used: {errorLog.Trim()}");
        return program;
    }

    private string Complete(string definitions, string code, int switchedOn)
    {
        var source = new StringBuilder($"#version 330 core\n{definitions}#line 1 1\n{pass.CommonCode}\n{code}");
        for (int i = 0; i < switches.Length; i++)
        {
            string value = (switchedOn >> i & 1) != 0 ? "true" : "false";
            source.Replace($"uniform bool {switches[i]};", $"const bool {switches[i]} = {value};");
        }
        return source.ToString();
    }
}
