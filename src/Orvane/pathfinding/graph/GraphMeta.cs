using System.Text.Json.Serialization;

namespace Orvane;

/// <summary>What a level's graph document holds: one entry a graph in each list.</summary>
internal class GraphMeta
{
    private const string OldNamespace = "Pathfinding.";

    [JsonInclude] public string version = "";

    /// <summary>The number of graphs.</summary>
    [JsonInclude] public int graphs;
    [JsonInclude] public string[] guids = [];

    /// <summary>The graphs' classes; an empty name is an empty slot.</summary>
    [JsonInclude] public string?[] typeNames = [];
    [JsonInclude] public int[] nodeCounts = [];

    /// <summary>
    /// The class of a graph, or null for an empty slot. Only the classes listed here are ever made, whatever the document names.
    /// </summary>
    public Type? GetGraphType(int i)
    {
        if (string.IsNullOrEmpty(typeNames[i]))
            return null;
        string name = typeNames[i]!;
        if (name.StartsWith(OldNamespace, StringComparison.Ordinal))
            name = $"{nameof(Orvane)}.{name[OldNamespace.Length..]}";
        return Array.Find(AstarData.graphTypes, type => type.FullName == name)
            ?? throw new InvalidDataException($"No graph of type '{name}' could be created, type does not exist");
    }
}
