/*
 * Turns the text of a shader file into shaders by moving one cursor forward over its lines. The
 * header comes first; then each section mark is consumed and its content read. ReadSettings and
 * ReadCode stop at the first line that isn't theirs and leave it to the caller, so the order of
 * these calls matters. A reader is used up after one run, which is why every name gets a new one.
 */
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Parses a shader file: a header of settings, then sections that begin with [vertex] or [pass].</summary>
internal sealed class ShaderReader
{
    private readonly string[] lines;
    private readonly string common;
    private int at;

    private ShaderReader(string text, string common)
    {
        // With CRLF endings each line keeps its carriage return; trimming drops it from settings
        // and section marks.
        lines = text.Split('\n');
        this.common = common;
    }

    /// <summary>One shader for each name in the file's header.</summary>
    /// <param name="text">The shader's source.</param>
    /// <param name="common">The source prepended to every program.</param>
    /// <exception cref="FormatException">Says the line and what is wrong with it.</exception>
    public static IEnumerable<Shader> Read(string text, string common)
    {
        var reader = new ShaderReader(text, common);
        string names = reader.ReadSettings().GetValueOrDefault("name") ?? throw reader.Fault("the header has no name");
        // A header with "name: A, B" gives two shaders with passes of their own, each parsed from
        // the whole text. This happens on enumeration, so faults beyond a missing name surface
        // only then.
        return names.Split(',').Select(name => new ShaderReader(text, common).Read(name.Trim()));
    }

    private Shader Read(string name)
    {
        Dictionary<string, string> head = ReadSettings();
        var shader = new Shader
        {
            Name = name,
            Tag = head.GetValueOrDefault("tag", "Opaque"),
            RenderQueue = int.TryParse(head.GetValueOrDefault("queue", "2000"), CultureInfo.InvariantCulture, out int queue)
                ? queue : throw Fault("the queue is not a number"),
            Bends = head.ContainsKey("bends"),
            Receives = head.GetValueOrDefault("receives"),
        };
        var passes = new List<ShaderPass>();
        // Serves the passes before any [vertex] section. Each such section applies to the passes
        // that follow it, up to the next one.
        string vertex = "void vertex() {}\n";
        while (at < lines.Length)
        {
            string section = lines[at++].Trim();
            if (section == "[vertex]")
                vertex = ReadCode();
            else if (section == "[pass]")
                passes.Add(ReadPass(shader, head, vertex));
            else
                throw Fault($"\"{section}\" begins no section");
        }
        if (passes.Count == 0)
            throw Fault("there is no [pass]");
        shader.Passes = [.. passes];
        return shader;
    }

    /// <summary>A pass may override the header's settings.</summary>
    private ShaderPass ReadPass(Shader shader, Dictionary<string, string> head, string vertex)
    {
        // A copy, so that one pass's overrides don't reach the next. Flags such as "once" count by
        // their presence, whatever the value, so a pass can't switch off one that the header sets.
        var settings = new Dictionary<string, string>(head);
        foreach ((string name, string value) in ReadSettings())
            settings[name] = value;
        return new()
        {
            Shader = shader,
            Blend = Choice<BlendMode>(settings, "blend"),
            Cull = Choice<CullMode>(settings, "cull"),
            Depth = Choice<DepthMode>(settings, "depth"),
            Mips = Choice<MipFilter>(settings, "mips"),
            Once = settings.ContainsKey("once"),
            Clips = settings.ContainsKey("clips"),
            Flushes = settings.ContainsKey("flushes"),
            Resolves = settings.ContainsKey("resolves"),
            CommonCode = common,
            VertexCode = vertex,
            FragmentCode = ReadCode(),
        };
    }

    /// <summary>Reads "name: value" lines up to the first other line, skipping empty ones and // comments.</summary>
    private Dictionary<string, string> ReadSettings()
    {
        var settings = new Dictionary<string, string>();
        for (; at < lines.Length; at++)
        {
            string line = lines[at].Trim();
            if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal))
                continue;
            int colon = line.IndexOf(':');
            // Only lowercase letters may precede the colon, so a section mark or a line like
            // "#version" ends the settings. The cursor stays on that line.
            if (colon < 0 || line.AsSpan(0, colon).ContainsAnyExceptInRange('a', 'z'))
                break;
            settings[line[..colon]] = line[(colon + 1)..].Trim();
        }
        return settings;
    }

    /// <summary>The source up to the next section. The compiler's line numbers will match the file's.</summary>
    private string ReadCode()
    {
        var code = new StringBuilder();
        code.Append(CultureInfo.InvariantCulture, $"#line {at + 1} 0\n");
        // Only a bracket in the first column ends the code; an indented one belongs to it.
        while (at < lines.Length && !lines[at].StartsWith('['))
            code.Append(lines[at++]).Append('\n');
        return code.ToString();
    }

    private T Choice<T>(Dictionary<string, string> settings, string name) where T : struct, Enum
    {
        if (!settings.TryGetValue(name, out string? value))
            return default;
        // Parsing also accepts numbers, even undefined ones, hence the second check.
        return Enum.TryParse(value, ignoreCase: true, out T choice) && Enum.IsDefined(choice)
            ? choice
            : throw Fault($"{name} can't be \"{value}\", only {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");
    }

    private FormatException Fault(string what) => new($"line {Math.Min(at, lines.Length)}: {what}");
}
