/*
 * Checks RawTable, which reads a binary table and hands out its cells by row and column, and its
 * parsers for lists, vectors and colours held in text. Files come from TableWriter or are spelled
 * out byte by byte. Read puts them into the static OrvTableMgr.assetbundleLoader under the name
 * tTest and then calls readBinary, after which cells can be asked for. The tests tell three
 * outcomes apart: a default value, a default value with a log message, and an exception.
 */
using Engine;

namespace Orvane.Tests.Kernel.Tables;

public class RawTableTests
{
    private const string Int = "Error Format set Row : 0 Column: ";
    private const string Other = "Error Format set: 0 Columns: ";

    /// <summary>
    /// The letter takes two bytes in UTF-8, so 200 letters make 400 bytes. Counting letters as
    /// bytes would fail, and so would a length read from a single byte.
    /// </summary>
    private static readonly string longText = new('é', 200);

    /// <summary>One row with a column of each type; a byte that is 2 tells the two kinds of truth apart.</summary>
    private static readonly byte[] everyType = TableWriter.Write(1,
        new TableColumn("String", longText),
        new TableColumn("Num32", -7),
        new TableColumn("Useless"),
        new TableColumn("Num16", 300),
        new TableColumn("Num8", -1),
        new TableColumn("Bool", 2),
        new TableColumn("Float", 1.5f),
        new TableColumn("UNum32", uint.MaxValue),
        new TableColumn("Date", "5 May"));

    /// <summary>
    /// The reads are lambdas, so they run inside the test while the log is captured. The values are
    /// boxed and compared with Equals, which is false for different types, hence casts such as
    /// (short)300. A null at the end means that nothing may be logged.
    /// </summary>
    public static TheoryData<string, Func<RawTable, object>, object, string?> Cells => new()
    {
        { "text", t => t.GetStr(0, 0), longText, null },
        { "text of an unknown type", t => t.GetStr(0, 8), "5 May",
            "Wrong Type Set!0 Columns: 8. Excel Type: Date . Code read Type : String" },
        { "left out, as text", t => t.GetStr(0, 2), "", null },
        { "Num32", t => t.GetInt(0, 1), -7, null },
        { "left out, as number", t => t.GetInt(0, 2), 0, null },
        { "Num16 as int", t => t.GetInt(0, 3), 300, null },
        { "Num8 as int", t => t.GetInt(0, 4), -1, null },
        { "Float as int", t => t.GetInt(0, 6), 0, Int + "6. Excel Type: Float . Code read Type : Num32" },
        { "UNum32 as int", t => t.GetInt(0, 7), 0, Int + "7. Excel Type: UNum32 . Code read Type : Num32" },
        { "UNum32", t => t.GetUInt(0, 7), uint.MaxValue, null },
        { "Num8 as uint", t => t.GetUInt(0, 4), uint.MaxValue, null },
        { "Num16", t => t.GetShort(0, 3), (short)300, null },
        { "Num8 as short", t => t.GetShort(0, 4), (short)0, Other + "4. Excel Type: Num8 . Code read Type : Num16" },
        { "Num8", t => t.GetSByte(0, 4), (sbyte)-1, null },
        { "Float", t => t.GetFloat(0, 6), 1.5f, null },
        { "Num32 as float", t => t.GetFloat(0, 1), 0f, Other + "1. Excel Type: Num32 . Code read Type : Float" },
        { "left out, as float", t => t.GetFloat(0, 2), 0f, null },
        { "Bool 2", t => t.GetBool(0, 5), true, null },
        { "Num8 -1 as bool", t => t.GetBool(0, 4), false, null },
        { "Float as bool", t => t.GetBool(0, 6), false, Other + "6. Excel Type: Float . Code read Type : Bool" },
        { "row too high", t => t.GetInt(1, 1), 0, "Error when try int.parse in Row: 1 Columns: 1." },
        { "column too high", t => t.GetStr(0, 9), "", "Error reading Row: 0 Columns: 9." },
        { "row below 0", t => t.GetFloat(-1, 6), 0f, "Error when try float.parse in Row: -1 Columns: 6." },
    };

    [Theory]
    [MemberData(nameof(Cells))]
    public void CellsAreReadAsTheirColumnPromises(string what, Func<RawTable, object> read, object value, string? warning)
    {
        // The table is read before the capture starts, so the list holds messages of the cell
        // access alone.
        RawTable table = Read(everyType);
        using LogCapture log = Log.Capture();

        Assert.True(value.Equals(read(table)), what);
        Assert.Equal(warning is null ? [] : [warning], log.Problems);
    }

    /// <summary>
    /// Other mismatched types log a warning and give a default, but a number read as text throws.
    /// </summary>
    [Fact]
    public void ATextIsNeverMadeOfANumber() => Assert.Throws<InvalidCastException>(() => Read(everyType).GetStr(0, 1));

    [Fact]
    public void FilesWithoutTypesHoldTextsColumnByColumn()
    {
        // A cell is a length followed by its bytes, and zero bytes inside a text are dropped.
        // Column 0 holds "1" and an empty text, column 1 holds "-8", with a zero after each
        // character, and "x".
        byte[] cells = [2, (byte)'1', 0, 0, 4, (byte)'-', 0, (byte)'8', 0, 2, (byte)'x', 0];
        // The first byte, 0, says that there is no type row. Then come the numbers of rows and
        // columns, two each, as four bytes with the lowest first.
        RawTable table = Read([0, 2, 0, 0, 0, 2, 0, 0, 0, .. cells]);

        Assert.Equal("x", table.GetStr(1, 1));
        // An empty text reads as the number 0 without an exception, while "x" read as a number
        // throws.
        Assert.Equal((1, 0, -8), (table.GetInt(0, 0), table.GetInt(1, 0), table.GetShort(0, 1)));
        Assert.True(table.GetBool(0, 0));
        Assert.Throws<FormatException>(() => table.GetFloat(1, 1));
    }

    /// <summary>Wherever a file is cut, the load says so, and never reads on or guesses.</summary>
    [Fact]
    public void ACutFileIsDamaged()
    {
        // Length 0 is included: an empty file is damaged, whereas a file that is missing
        // altogether gives a table without rows.
        for (int length = 0; length < everyType.Length; length++)
            Assert.Throws<InvalidDataException>(() => Read(everyType[..length]));
    }

    [Fact]
    public void ANegativeLengthInTheTypeRowNamesTheTable()
    {
        // One row and one column with types. The last five bytes are a length in groups of seven
        // bits, lowest first, with all 32 bits set, which is -1.
        byte[] file = [1, 1, 0, 0, 0, 1, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F];
        Assert.Contains("tTest", Assert.Throws<InvalidDataException>(() => Read(file)).Message);
    }

    /// <summary>
    /// The pair of two largest values matters because their product wraps to 1 in 32 bits and would
    /// look like a tiny table.
    /// </summary>
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(1, -1)]
    [InlineData(int.MaxValue, 1)]
    [InlineData(1, int.MaxValue)]
    [InlineData(int.MaxValue, int.MaxValue)]
    public void DamagedSizesTakeNoMemory(int rows, int columns)
    {
        foreach (bool typed in new[] { false, true })
        {
            byte[] sizes = [.. BitConverter.GetBytes(rows), .. BitConverter.GetBytes(columns)];
            byte[] file = [(byte)(typed ? 1 : 0), .. sizes, .. new byte[40]];
            // The counter belongs to this thread, so tests running beside this one do not disturb
            // it.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Assert.Throws<InvalidDataException>(() => Read(file));
            // The margin leaves room for the exception and the helper objects, but not for an
            // array sized by the damaged numbers.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        }
    }

    [Fact]
    public void MissingAndEmptyTablesHaveNoRows()
    {
        using LogCapture log = Log.Capture();

        Assert.Equal(0, Read(null).RowCount);
        Assert.Equal(0, Read(TableWriter.Write(0, new TableColumn("Num32"))).RowCount);
        Assert.Equal(0, Read(TableWriter.Write(3)).RowCount);

        // Compares the complete log, one line for each of the three reads in their order.
        Assert.Equal(
            [
                "[PELNAR]Error reading table:tTest",
                "[PELNAR]Error reading tablesize Rows is 0 and _nColumns is 1.",
                "[PELNAR]Error reading tablesize Rows is 3 and _nColumns is 0.",
            ],
            log.Lines.Select(line => line.Text));
    }

    /// <summary>What the loader lacks comes from the content beside the program.</summary>
    [Fact]
    public void TheProgramsOwnContentHasTablesToo()
    {
        // A name of its own: other tests may read tables while this game runs.
        const string name = "tOnlyBesideTheProgram";
        string content = Directory.CreateTempSubdirectory().FullName;
        // The file is in place before the game starts with this folder as its content.
        new TableSet().Add(name, everyType).Save(content);
        Game.Start(new HeadlessDevice(), new Folders("test") { Content = content });
        var table = new RawTable();

        table.readBinary(name);

        // Game and folder are cleaned up before the assertion, so a wrong value leaves neither
        // behind. The table keeps its cells after the file is gone.
        Game.Stop();
        Directory.Delete(content, recursive: true);
        Assert.Equal(longText, table.GetStr(0, 0));
    }

    /// <summary>
    /// Empty entries are skipped. A range that runs backwards, such as 9-8, and an entry without a
    /// start, such as -5, add nothing. In "3:10;4;5:6:7" the lone 4 is dropped and so is the third
    /// number, 7. Vectors and colours with too few parts become the default.
    /// </summary>
    public static TheoryData<object, object> Texts => new()
    {
        { RawTable.ParseFloatList("1.5,, -2 "), new List<float> { 1.5f, -2 } },
        { RawTable.ParseStringList("a, b,,c"), new List<string> { "a", " b", "c" } },
        { RawTable.ParseIntListWithRange("1-3,7,,9-8,-5"), new List<int> { 1, 2, 3, 7 } },
        { RawTable.ParseServerIdLevelList("3:10;4;5:6:7"), new List<Vector2> { new(3, 10), new(5, 6) } },
        { RawTable.ParseVector3("(1, 2.5,-3)"), new Vector3(1, 2.5f, -3) },
        { RawTable.ParseVector3("1,2,3"), new Vector3(1, 2, 3) },
        { RawTable.ParseVector3("1,2"), default(Vector3) },
        { RawTable.ParseVector3("("), default(Vector3) },
        { RawTable.ParseColor("0.1,0.2,0.3,0.4"), new Color(0.1f, 0.2f, 0.3f, 0.4f) },
        { RawTable.ParseVector4("1,1,1"), default(Color) },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void TextsHoldListsVectorsAndColours(object read, object meant) => Assert.Equal(meant, read);

    [Fact]
    public void EmptyListsAreToldAndWrongNumbersFail()
    {
        using LogCapture log = Log.Capture();

        Assert.Empty(RawTable.ParseFloatList(""));
        Assert.Empty(RawTable.ParseIntListWithRange("9-8"));
        Assert.Empty(RawTable.ParseServerIdLevelList("4"));
        // A lone "0" gives an empty list silently, while "4" is logged. That is why four calls
        // leave three messages.
        Assert.Empty(RawTable.ParseServerIdLevelList("0"));

        Assert.Equal(
            ["Error when try ParseFloatList", "Error when try ParseIntListWithRange 9-8", "Error when try ParseIntList4"],
            log.Problems);
        Assert.Throws<FormatException>(() => RawTable.ParseIntList("1,2.5"));
        // A range is refused when it would fill memory with numbers. The next text, with two
        // ranges, would come to 120,000 numbers and is refused too.
        Assert.Throws<FormatException>(() => RawTable.ParseIntListWithRange("0-200000000"));
        Assert.Throws<FormatException>(() => RawTable.ParseIntListWithRange("1-60000,1-60000"));
        // NaN is a text that float parsing accepts, so it has to be turned down separately.
        Assert.Throws<FormatException>(() => RawTable.ParseVector3("1,2,NaN"));
    }

    private static RawTable Read(byte[]? file)
    {
        var files = new TableSet();
        if (file is not null)
            files.Add("tTest", file);
        // The loader is static and stays set after the call, so whatever reads a table next sees
        // this set until it is replaced. With null the set is empty, which stands for a missing
        // table.
        OrvTableMgr.assetbundleLoader = files;
        var table = new RawTable();
        table.readBinary("tTest");
        return table;
    }
}
