using System.Text;

namespace ContentTool.Texts;

/// <summary>Writes the class by which the client's code names texts: a constant for each key, with its index in the tables.</summary>
public static class KeyNumbers
{
    public static string Write(IReadOnlyList<string> keys)
    {
        var code = new StringBuilder("/// <summary>The keys of all texts, each with its index in the tables.</summary>\npublic static class Text\n{\n");
        for (int i = 0; i < keys.Count; i++)
            code.Append($"    public const int @{keys[i]} = {i};\n");
        return code.Append("}\n").ToString();
    }
}
