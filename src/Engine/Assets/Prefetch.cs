using System.Text.Json;

namespace Engine;

/// <summary>Reads a file and its dependencies, one per call, so that a later load finds everything cached.</summary>
internal sealed class Prefetch
{
    private readonly Stack<(ContentFile File, bool IsParsed)> toRead = [];
    private readonly HashSet<ContentFile> visited = [];
    private int done;

    public Prefetch(ContentFile first) => Add(first);

    /// <summary>1 when all are read.</summary>
    public float Progress => done / (float)visited.Count;

    /// <returns>The file's size in bytes.</returns>
    public long ReadNext()
    {
        (ContentFile file, bool isParsed) = toRead.Pop();
        while (!isParsed && file.Extension == ".json")
        {
            // Dependencies come first: reading this file would otherwise read them all at once.
            toRead.Push((file, true));
            if (ValueReader.TryParse(file, out JsonElement json))
                AddStrings(file.Source, json);
            (file, isParsed) = toRead.Pop();
        }
        file.Source.LoadAny(file);
        done++;
        return file.Size;
    }

    private void Add(ContentFile file)
    {
        if (visited.Add(file))
            toRead.Push((file, false));
    }

    /// <summary>Any string that is a file's id counts: at worst a file is read that isn't needed yet.</summary>
    private void AddStrings(ContentSource asking, JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.String)
        {
            foreach (ContentFile file in Game.Content.FilesFor(asking, json.GetString()!))
                Add(file);
        }
        else if (json.ValueKind == JsonValueKind.Array)
        {
            foreach (JsonElement entry in json.EnumerateArray())
                AddStrings(asking, entry);
        }
        else if (json.ValueKind == JsonValueKind.Object)
        {
            foreach (JsonProperty entry in json.EnumerateObject())
                AddStrings(asking, entry.Value);
        }
    }
}
