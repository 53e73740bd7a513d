/*
 * Groups the shaders of a folder by the name in their header. The first lookup parses every
 * *.shader file there and keeps the result, so later changes to the files go unseen. Several
 * shaders may share a name: Find takes the first one read, while FindReplacement picks by tag. A
 * family is created only to receive a shader, so it is never empty.
 */
namespace Engine;

/// <summary>All shaders of the content folder, read on first use.</summary>
internal sealed class ShaderLibrary(string folder)
{
    private Dictionary<string, List<Shader>>? byName;
    private string? common;

    /// <summary>The source prepended to every program.</summary>
    public string Common => common ??= File.ReadAllText(Path.Combine(folder, "common.glsl"));

    public IEnumerable<Shader> All => ByName.Values.SelectMany(static family => family);

    /// <summary>The first of this name, or null.</summary>
    public Shader? Find(string name) => ByName.TryGetValue(name, out List<Shader>? family) ? family[0] : null;

    /// <summary>The replacement of this name for shaders with that tag, or null.</summary>
    public Shader? FindReplacement(string name, string tag)
    {
        if (ByName.TryGetValue(name, out List<Shader>? family))
        {
            foreach (Shader shader in family)
            {
                if (shader.Tag == tag)
                    return shader;
            }
        }
        return null;
    }

    private Dictionary<string, List<Shader>> ByName => byName ??= ReadAll();

    private Dictionary<string, List<Shader>> ReadAll()
    {
        var all = new Dictionary<string, List<Shader>>();
        if (!Directory.Exists(folder))
        {
            Log.Error($"The shaders are missing: there is no folder {folder}.");
            return all;
        }
        // A fixed order of files keeps the order within a family, and so what Find returns, the
        // same from run to run.
        foreach (string file in Directory.EnumerateFiles(folder, "*.shader").Order(StringComparer.Ordinal))
        {
            // The loop belongs inside the try, because the reader parses each shader only as it is
            // enumerated. A faulty file is logged and the others still load.
            try
            {
                foreach (Shader shader in ShaderReader.Read(File.ReadAllText(file), Common))
                    Add(shader, $"shaders/{Path.GetFileNameWithoutExtension(file)}", all);
            }
            catch (FormatException fault)
            {
                Log.Error($"{Path.GetFileName(file)}, {fault.Message}.");
            }
        }
        return all;
    }

    private static void Add(Shader shader, string id, Dictionary<string, List<Shader>> all)
    {
        // Shaders from one file share this Id, which comes from the file's name alone.
        shader.Id = id;
        if (!all.TryGetValue(shader.Name, out List<Shader>? family))
            all[shader.Name] = family = [];
        family.Add(shader);
    }
}
