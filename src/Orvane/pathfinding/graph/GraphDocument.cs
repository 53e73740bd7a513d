/*
 * Saves the graphs of a path-finding world to a zip archive in memory and loads them back. For
 * loading, Open wraps the bytes, Read builds the graphs, and Dispose ends the use of the archive.
 * Read goes from the metadata to each graph's settings, then to the node records, and last
 * compares the stored node ids with the nodes that were built. Content comes in through ReadEntry,
 * which holds it to the size limits and its checksum. Damage found after opening is thrown, and
 * AstarData catches it.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text.Json;
using ICSharpCode.SharpZipLib.Checksum;

namespace Orvane;

/// <summary>
/// A level's graphs as stored: an archive with the settings of each graph as JSON and its nodes in binary records.
/// </summary>
internal sealed class GraphDocument : IDisposable
{
    private const string MetaEntry = "meta.json";
    private const string ReferencesEntry = "graph_references.binary";

    // A small archive can inflate a thousandfold, so nothing is unpacked beyond what graphs can need.
    private const int MaxJsonSize = 1024 * 1024;
    /// <summary>
    /// Also limits the list of node ids, which takes one leading int and one int for each node.
    /// </summary>
    private const int MaxNodesSize = sizeof(int) + GridGraph.MostCellsAside * GridGraph.MostCellsAside * GridGraph.NodeRecordSize;
    /// <summary>
    /// Limits all entries read through one document together; the two limits above hold for a
    /// single entry.
    /// </summary>
    private const int MaxTotalSize = 80 * 1024 * 1024;

    private readonly ZipArchive archive;
    /// <summary>
    /// Sum of the declared sizes of the entries asked for so far. It isn't reset, so a second Read
    /// on the same document counts on top of the first.
    /// </summary>
    private long unpackedSize;

    private GraphDocument(ZipArchive archive) => this.archive = archive;

    /// <summary>Opens a document; null when the bytes are no archive.</summary>
    public static GraphDocument? Open(byte[] bytes)
    {
        try
        {
            // The stream reads straight from the caller's array, which must stay unchanged until
            // the document is disposed.
            return new(new ZipArchive(new MemoryStream(bytes, false)));
        }
        catch (InvalidDataException failure)
        {
            DebugUtils.LogWarning($"Caught exception when loading from zip\n{failure}");
            return null;
        }
    }

    /// <summary>Writes graphs and nodes as <see cref="Read"/> takes them. Empty slots are left out.</summary>
    public static byte[] Write(NavGraph?[] slots)
    {
        // Entry numbers count the graphs that are left, not the slots: with A, null, B the archive
        // holds graph0 for A and graph1 for B.
        NavGraph[] graphs = [.. slots.OfType<NavGraph>()];
        var stream = new MemoryStream();
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        {
            // The lists run parallel: position i in each describes the graph whose entries are
            // numbered i.
            var meta = new GraphMeta
            {
                version = NiceAstarPath.Version.ToString(2),
                graphs = graphs.Length,
                guids = [.. graphs.Select(graph => graph.guid.ToString())],
                typeNames = [.. graphs.Select(graph => graph.GetType().FullName)],
                nodeCounts = [.. graphs.Select(graph => graph.CountNodes())],
            };
            WriteEntry(archive, MetaEntry, writer => writer.Write(JsonSerializer.SerializeToUtf8Bytes(meta)));
            for (int i = 0; i < graphs.Length; i++)
            {
                NavGraph graph = graphs[i];
                WriteEntry(archive, SettingsEntry(i), writer =>
                    writer.Write(JsonSerializer.SerializeToUtf8Bytes(graph, graph.GetType(), GraphJson.Options)));
                WriteEntry(archive, NodesEntry(i), graph.SerializeExtraInfo);
                // The entry stays empty, but CheckReferences refuses a document in which it is
                // missing.
                WriteEntry(archive, LinksEntry(i), _ => { });
            }
            WriteEntry(archive, ReferencesEntry, writer => WriteNodeIds(graphs, writer));
        }
        // Must come after the using block, since the archive writes its directory only when
        // disposed. That closes the stream too, but ToArray still works on a closed MemoryStream.
        return stream.ToArray();
    }

    public NavGraph[] Read(NiceAstarPath astar)
    {
        GraphMeta meta = JsonSerializer.Deserialize<GraphMeta>(
            ReadJson(MetaEntry) ?? throw new InvalidDataException("No metadata found in serialized data."))!;
        // A different version only logs a warning; loading goes on.
        CompareVersions(meta.version);
        var graphs = new List<NavGraph>();
        for (int i = 0; i < meta.graphs; i++)
        {
            if (meta.GetGraphType(i) is not { } type)
                continue;
            NavGraph graph = ReadSettings(i, type, meta.guids[i]);
            graph.active = astar;
            // The index is the graph's place in the returned array, which AstarData takes over as
            // its own.
            graph.graphIndex = (uint)graphs.Count;
            graphs.Add(graph);
        }
        // Needs the complete list, as the id check counts the nodes of all graphs together.
        ReadNodes(graphs);
        return [.. graphs];
    }

    public void Dispose() => archive.Dispose();

    private static string SettingsEntry(int graph) => $"graph{graph}.json";
    private static string NodesEntry(int graph) => $"graph{graph}_extra.binary";
    private static string LinksEntry(int graph) => $"graph{graph}_references.binary";

    private static void WriteEntry(ZipArchive archive, string name, Action<BinaryWriter> write)
    {
        ZipArchiveEntry entry = archive.CreateEntry(name);
        // The same level gives the same bytes, whenever it is built.
        entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
        // The time has to be set before this, because an entry being created refuses it once
        // opened. The writer is closed on return, and only then can the archive open its next
        // entry.
        using var writer = new BinaryWriter(entry.Open());
        write(writer);
    }

    /// <summary>
    /// Writes the largest id first, then the ids graph by graph: nodes 3, 1, 2 give 3, 3, 1, 2.
    /// </summary>
    private static void WriteNodeIds(NavGraph[] graphs, BinaryWriter writer)
    {
        var ids = new List<int>();
        foreach (NavGraph graph in graphs)
        {
            graph.GetNodes(node =>
            {
                ids.Add(node.NodeIndex);
                return true;
            });
        }
        // Without nodes this writes a single 0; Max alone would throw on an empty list.
        writer.Write(ids.DefaultIfEmpty().Max());
        foreach (int id in ids)
            writer.Write(id);
    }

    private static void CompareVersions(string text)
    {
        var version = Version.Parse(text);
        // Parts that a version text leaves out parse as -1. Raised to 0, "3.7" equals the current
        // 3.7 instead of counting as older, while "3.7.1" counts as newer.
        int order = (version.Major, version.Minor, Math.Max(version.Build, 0), Math.Max(version.Revision, 0))
            .CompareTo((NiceAstarPath.Version.Major, NiceAstarPath.Version.Minor, 0, 0));
        if (order == 0)
            return;
        DebugUtils.LogWarning(
            $"Trying to load data from {(order > 0 ? "a newer" : "an older")} version of the path finder\n" +
            $"Current version: {NiceAstarPath.Version.ToString(2)} Data version: {version}\n" +
            "This is usually fine as the stored data is usually backwards and forwards compatible.\n" +
            "However node data (not settings) can get corrupted between versions: scan the graphs again if paths look wrong");
    }

    private NavGraph ReadSettings(int slot, Type type, string guid)
    {
        byte[] json = ReadJson(SettingsEntry(slot)) ?? throw new FileNotFoundException(
            $"Could not find data for graph {slot} in zip. Entry 'graph+{slot}.json' does not exist");
        var graph = (NavGraph)JsonSerializer.Deserialize(json, type, GraphJson.Options)!;
        // Catches settings and metadata that don't belong together, before any node is read.
        if (graph.guid.ToString() != guid)
        {
            throw new InvalidDataException(
                "Guid in graph file not equal to guid defined in meta file. Have you edited the data manually?\n" +
                $"{graph.guid} != {guid}");
        }
        return graph;
    }

    private void ReadNodes(List<NavGraph> graphs)
    {
        bool any = false;
        for (int i = 0; i < graphs.Count; i++)
        {
            // A graph without node records keeps what its settings gave it. If no graph has
            // records, the references aren't asked for either.
            if (ReadEntry(NodesEntry(i), MaxNodesSize) is not { } records)
                continue;
            graphs[i].DeserializeExtraInfo(new BinaryReader(new MemoryStream(records)));
            any = true;
        }
        if (any)
            CheckReferences(graphs);
    }

    /// <summary>
    /// Links between graphs go by the ids under which nodes were written. Grids have none to resolve, but a document whose
    /// ids don't fit its nodes is damaged.
    /// </summary>
    private void CheckReferences(List<NavGraph> graphs)
    {
        byte[] bytes = ReadEntry(ReferencesEntry, MaxNodesSize) ?? throw NoReferences("Node references");
        // Cast drops up to three leftover bytes at the end, so a cut-off number counts as missing.
        int[] numbers = MemoryMarshal.Cast<byte, int>(bytes).ToArray();
        int count = graphs.Sum(graph => graph.CountNodes());
        // The first number is the largest id, so three nodes need at least four numbers. 3, 3, 1,
        // 2 passes; 3, 3, 1, 4 fails because 4 exceeds 3. An empty entry fails even with no nodes,
        // before numbers[0] is touched.
        if (numbers.Length <= count || numbers.Skip(1).Take(count).Any(id => id < 0 || id > numbers[0]))
        {
            throw new InvalidDataException(
                "Some graph(s) has thrown an exception during GetNodes, or some graph(s) have deserialized more or fewer " +
                "nodes than were serialized");
        }
        for (int i = 0; i < graphs.Count; i++)
        {
            // Only the presence of the entry counts; its content isn't read.
            if (archive.GetEntry(LinksEntry(i)) is null)
                throw NoReferences($"Node references for graph {i}");
        }

        static FileNotFoundException NoReferences(string what) =>
            new($"{what} not found in the data. Was this loaded from an older version of the path finder?");
    }

    /// <summary>Editors may put a byte-order mark in front, which the parser refuses.</summary>
    private byte[]? ReadJson(string name)
    {
        byte[]? json = ReadEntry(name, MaxJsonSize);
        // A missing entry doesn't match the pattern and stays null, which leaves the choice of
        // error to the caller.
        return json is [0xEF, 0xBB, 0xBF, .. var text] ? text : json;
    }

    /// <summary>The content of an entry, or null when there is none of that name. A damaged one is an error.</summary>
    private byte[]? ReadEntry(string name, int maxSize)
    {
        if (archive.GetEntry(name) is not { } entry)
            return null;
        unpackedSize += entry.Length;
        // Checked on the declared length, before the buffer is allocated, so an oversized entry
        // costs no memory.
        if (entry.Length > maxSize || unpackedSize > MaxTotalSize)
            throw new InvalidDataException($"The entry {name} is larger than graphs can need: {entry.Length} bytes");
        byte[] content = new byte[entry.Length];
        using Stream stream = entry.Open();
        // Reads no further than the declared length, even if the entry would unpack to more. A
        // stream that ends early gives a smaller count here and is refused below.
        int length = stream.ReadAtLeast(content, content.Length, throwOnEndOfStream: false);
        var checksum = new Crc32();
        checksum.Update(content);
        if (length != content.Length || checksum.Value != entry.Crc32)
            throw new InvalidDataException($"The entry {name} is damaged");
        return content;
    }
}
