/*
 * Checks that path-finding graphs survive being written to a zip document and read back, and that
 * damaged documents are logged without stopping the game. Documents come from GraphWriter, which
 * draws a grid from a picture, or from Archive, which packs hand-written entries: JSON for
 * metadata and settings, binary for nodes and links. Load wakes a NiceAstarPath without threads on
 * such a document and returns it with the log of that step. The tests then look at the grid's
 * nodes or ask for the nearest one.
 */
using System.IO.Compression;
using System.Text;
using ContentTool.Graphs;
using Engine;

namespace Orvane.Tests.PathFinding;

public class GraphDocumentTests
{
    /// <summary>
    /// The last line of the picture is the first row of nodes. The column of # cuts the grid into
    /// two areas, 3 becomes the tag of its cell and ~ a penalty of 5000.
    /// </summary>
    private const string Picture = """
        ..#.~
        .3#..
        ..#..
        """;

    private const string Guid = "0123456789abcdef-0123456789abcdef";

    [Fact]
    public void ADrawnGridComesBackFromItsDocument()
    {
        using var world = new DrawnWorld(Picture, setUp: grid =>
        {
            grid.nodeSize = 2;
            grid.center = new(10, 0, -4);
            grid.neighbours = NumNeighbours.Four;
        });
        GridGraph grid = world.Grid;

        Assert.Equal((5, 3, NumNeighbours.Four), (grid.width, grid.depth, grid.neighbours));
        // Five cells of size 2 around x = 10 start at 5, so the first middle is 6. Three cells
        // around z = -4 start at -7, so it is -6. Positions count thousandths, hence 6000 and
        // -6000.
        Assert.Equal(new Int3(6000, 0, -6000), grid.nodes[0].position);
        // Five digits make a row of nodes. Blocked cells have area 0, and the cells left and right
        // of them are areas 1 and 2.
        Assert.Equal("110221102211022", string.Concat(grid.nodes.Select(node => node.Area)));
        // Index 6 is row 1, column 1, where the 3 stands, and index 14 is row 2, column 4, the ~
        // in the top right corner.
        Assert.Equal((3u, 5000u), (grid.nodes[6].Tag, grid.nodes[14].Penalty));
        // The corner node has two neighbours inside the grid, one along each axis, so two link
        // bits are set.
        Assert.Equal(0b0110, grid.nodes[0].gridFlags & GridNode.GridFlagsConnectionMask);
        // Writing the same picture twice has to give the same bytes, so nothing that differs
        // between runs may enter the document.
        Assert.Equal(GraphWriter.Write(Picture), GraphWriter.Write(Picture));
    }

    /// <summary>The same format written by hand, as the makers of levels write it.</summary>
    [Theory]
    [InlineData("2", "")]
    [InlineData("\"Six\"", "\uFEFF")]
    public void DocumentsOfOthersAreRead(string neighbours, string byteOrderMark)
    {
        // The two guids differ in letter case and in the hyphen and still have to count as equal.
        // The neighbours come once as a number and once as a name.
        var world = Load(Archive(new()
        {
            ["meta.json"] = byteOrderMark + Meta("0123456789ABCDEF0123456789ABCDEF".ToLowerInvariant().Insert(16, "-")),
            ["graph0.json"] = byteOrderMark + $$"""
                {
                  "aspectRatio": 1, "rotation": {"x": 0, "y": 0, "z": 0}, "center": {"x": 0.5, "y": 0, "z": 0},
                  "unclampedSize": {"x": 1, "y": 1}, "neighbours": {{neighbours}}, "unknown": [1, {"a": 2}],
                  "collision": {"type": "Capsule", "mask": {"value": 12}, "up": {"x": 0, "y": 1, "z": 0} },
                  "textureData": {"source": {"Name": "a", "Type": "System.Diagnostics.Process", "GUID": "b"} },
                  "guid": {"value": "0123456789ABCDEF0123456789ABCDEF"}
                }
                """,
            ["graph0_extra.binary"] = Numbers(1, 7, 1 | 3 << 1 | 2 << 19 | 200 << 24, 500, 0, 0).Append((byte)255).Append((byte)1),
            ["graph_references.binary"] = Numbers(1, 1),
            ["graph0_references.binary"] = "",
        }), out LogCapture log);

        Assert.Empty(log.Problems);
        GridGraph grid = world.astarData.gridGraph!;
        GridNode node = Assert.Single(grid.nodes);
        Assert.Equal((NumNeighbours.Six, 12, Vector3.Up), (grid.neighbours, grid.collision.mask.value, grid.collision.up));
        // The flags 1 | 3 << 1 | 2 << 19 | 200 << 24 give a walkable node with area 3 and tag 2.
        // The stored graph index 200 is not kept: the node gets 0, the index of the graph it is
        // in. The penalty 7 is the number before the flags.
        Assert.Equal((true, 3u, 2u, 0u, 7u), (node.Walkable, node.Area, node.Tag, node.GraphIndex, node.Penalty));
        // All its links led out of the grid.
        Assert.Equal(256, node.gridFlags);
    }

    /// <summary>
    /// A case names the entry to replace, its new content, or null to leave it out, and a part of
    /// the expected message. Replace changes nothing when it does not find its text, so a rewording
    /// of Settings or Meta has to be followed here.
    /// </summary>
    public static TheoryData<string, string, object?, string> Damages => new()
    {
        { "no meta", "meta.json", null, "No metadata found in serialized data." },
        { "unknown class", "meta.json", Meta(Guid, "System.Diagnostics.Process"), "No graph of type 'System.Diagnostics.Process'" },
        { "more graphs than names", "meta.json", Meta(Guid).Replace("\"graphs\": 1", "\"graphs\": 2000000000"), "IndexOutOfRange" },
        { "another guid", "meta.json", Meta("f" + Guid[1..]), "Guid in graph file not equal to guid defined in meta file" },
        { "no settings", "graph0.json", null, "Could not find data for graph 0 in zip" },
        { "unknown choice", "graph0.json", Settings.Replace("1,", "\"Seven\","), "could not be converted to" },
        { "settings missing", "graph0.json", Settings.Replace("\"neighbours\": 1", "\"collision\": null"), "collision" },
        { "more nodes than data", "graph0_extra.binary", Numbers(1_000_000_000, 0, 0, 0, 0, 0, 0), "names 1000000000 nodes" },
        { "endless nodes", "graph0_extra.binary", Enumerable.Repeat((byte)0, 24_000_000), "larger than graphs can need" },
        { "endless settings", "graph0.json", Settings.PadRight(1_100_000), "larger than graphs can need" },
        { "no node ids", "graph_references.binary", null, "Node references not found" },
        { "too few node ids", "graph_references.binary", Numbers(0), "more or fewer nodes than were serialized" },
        { "ids out of range", "graph_references.binary", Numbers(1, 2_000_000_000), "more or fewer nodes than were serialized" },
        { "no links", "graph0_references.binary", null, "Node references for graph 0" },
        { "another size", "graph0.json", Settings.Replace("\"x\": 1", "\"x\": 9"), "Node data did not match with bounds data" },
        { "older", "meta.json", Meta(Guid).Replace("3.7", "3.6.9"), "an older version" },
        { "newer", "meta.json", Meta(Guid).Replace("3.7", "3.8"), "a newer version" },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void DamagedDocumentsAreToldAndNeverStopTheGame(string what, string entry, object? content, string problem)
    {
        var entries = new Dictionary<string, object?>
        {
            ["meta.json"] = Meta(Guid),
            ["graph0.json"] = Settings,
            ["graph0_extra.binary"] = Numbers(1, 0, 1, 0, 0, 0).Append((byte)0).Append((byte)0),
            ["graph_references.binary"] = Numbers(1, 1),
            ["graph0_references.binary"] = "",
        };
        // The undamaged document has to load and offer its node first, so that a later failure is
        // due to the one entry replaced below.
        Assert.Equal(1, Load(Archive(entries), out _).GetNearest(Vector3.Zero).node?.NodeIndex);
        entries[entry] = content;

        NiceAstarPath world = Load(Archive(entries), out LogCapture log);

        // Damage is told exactly once; a second message from a follow-up failure would fail the
        // test.
        Assert.Contains(problem, Assert.Single(log.Problems));
        // A different version is logged, but the graph is loaded all the same. In the other cases
        // no node may be left to find.
        bool isUsable = what is "older" or "newer";
        Assert.Equal((what, isUsable), (what, world.GetNearest(Vector3.Zero).node is not null));
    }

    [Fact]
    public void TheCacheIsUsedOnlyWhenItIsWantedAndThere()
    {
        using LogCapture log = Log.Capture();
        using var drawn = new DrawnWorld("..");
        AstarData data = drawn.World.astarData;
        // Wakes the same world again with a document three cells wide. A width of 3 then means
        // that the document was used, and 4 that the cache was.
        int WidthAfterAwake()
        {
            drawn.World.Awake(GraphWriter.Write("..."));
            return drawn.Grid.width;
        }

        data.LoadFromCache();
        Assert.Equal(["Can't load from cache since the cache is empty"], log.Problems);
        data.file_cachedStartup = new TextAsset("cache", GraphWriter.Write("...."));
        // A cache that is present but not switched on is passed over.
        Assert.Equal(3, WidthAfterAwake());
        data.cacheStartup = true;
        Assert.Equal(4, WidthAfterAwake());
    }

    [Fact]
    public void BrokenBytesNeverGetThrough()
    {
        byte[] document = GraphWriter.Write(Picture);
        // The fixed seed gives the same broken documents in each run, so the round number in a
        // failure is enough to find the case again.
        var random = new Random(1);
        for (int round = 0; round < 400; round++)
        {
            byte[] broken = [.. document];
            // One to three bytes are overwritten, and every fourth round also cuts the file at a
            // random place.
            for (int i = random.Next(1, 4); i > 0; i--)
                broken[random.Next(broken.Length)] = (byte)random.Next(256);
            if (round % 4 == 0)
                broken = broken[..random.Next(broken.Length)];

            GridGraph? grid = Load(broken, out _).astarData.gridGraph;

            // A grid may be missing, empty or complete with 5 × 3 = 15 nodes, but not half filled.
            // An exception from Load fails the test as well.
            Assert.True(grid is null || grid.nodes.Length is 0 or 15, $"round {round}");
        }
    }

    private static string Settings => $$"""
        {"neighbours": 1, "unclampedSize": {"x": 1, "y": 1}, "guid": {"value": "{{Guid}}"} }
        """;

    private static string Meta(string guid, string type = "Pathfinding.GridGraph") =>
        $$"""{"version": "3.7", "graphs": 1, "guids": ["{{guid}}"], "typeNames": ["{{type}}"], "nodeCounts": [1]}""";

    private static IEnumerable<byte> Numbers(params int[] numbers) => numbers.SelectMany(BitConverter.GetBytes);

    private static byte[] Archive(Dictionary<string, object?> entries)
    {
        var stream = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block has to end before
        // the stream's bytes are taken. ToArray still works on the stream that the archive has
        // closed.
        using (var archive = new ZipArchive(stream, ZipArchiveMode.Create))
        {
            foreach ((string name, object? content) in entries)
            {
                if (content is null)
                    continue;
                using Stream entry = archive.CreateEntry(name).Open();
                // GetBytes adds no byte order mark, so an entry has one only if its text begins
                // with that character.
                entry.Write(content is string text ? Encoding.UTF8.GetBytes(text) : [.. (IEnumerable<byte>)content]);
            }
        }
        return stream.ToArray();
    }

    private static NiceAstarPath Load(byte[] document, out LogCapture log)
    {
        var world = new NiceAstarPath { threadCount = ThreadCount.None };
        // The capture covers Awake alone. Callers read the log after it has been disposed, so it
        // has to keep its messages.
        using (log = Log.Capture())
            world.Awake(document);
        return world;
    }
}
