/*
 * Pins the wire format by hexadecimal text, in three tables keyed by a sentence that names the
 * case. One table holds messages with the bytes they must give, one holds input that is valid but
 * is written back in another form, and one holds input that must be rejected. The theories receive
 * only the key and look the case up again. Reading goes through Again, which merges the bytes into
 * a fresh contract and encodes that, so a reading test relies on the encoder as well.
 */
using Protocol;
using ProtoMsg;

namespace ProtocolTests;

/// <summary>Small messages against the exact bytes that a server reads and writes.</summary>
public class BytesTests
{
    /// <summary>
    /// Each pair is a message and its bytes, in upper case with single spaces, as Hexadecimal
    /// prints them. For zoneId 300 the key is 1 &lt;&lt; 3 | 0 = 08; the low seven bits of 300 are
    /// 2C, sent as AC because more follows, and the rest is 02. A negative 32-bit number is widened
    /// to 64 bits first, hence its ten bytes. Two cases under the same name would not fail: the
    /// indexer keeps the later one.
    /// </summary>
    private static readonly Dictionary<string, (Contract Message, string Bytes)> Written = new()
    {
        ["heartbeat: required members stand even when empty"] =
            (new MessagePackage { msg = new() { category_id = 1, type_id = 26 } }, "0A 06 08 01 10 1A 1A 00"),
        ["required record that is absent"] = (new MessagePackage(), "0A 06 08 00 10 00 1A 00"),
        ["number"] = (new MsgLoginSelectZone_CS { zoneId = 300 }, "08 AC 02"),
        ["number at 0"] = (new MsgLoginSelectZone_CS { zoneId = 0 }, ""),
        ["negative 32-bit number"] =
            (new CMsgGlobalLeve.Command { GameOver = -1 }, "08 FF FF FF FF FF FF FF FF FF 01"),
        ["largest 64-bit number"] = (new SEntryBaseData { uid = ulong.MaxValue }, "08 FF FF FF FF FF FF FF FF FF 01"),
        ["default other than 0"] = (new ChatInfoRecord { chanel = 2 }, ""),
        ["0 where the default is another"] = (new ChatInfoRecord { chanel = 0 }, "08 00"),
        ["float"] = (new Positions { x = 1.5f }, "0D 00 00 C0 3F"),
        ["list of numbers, one by one, also those at 0"] =
            (new MsgEncryptKey { data = { 1, 0, 200 } }, "08 01 08 00 08 C8 01"),
        ["list of texts"] = (new MsgCheckPlayerExitRequest { names = { "é", "" } }, "0A 02 C3 A9 0A 00"),
        ["bytes that are empty, not absent"] = (new BattleSceneConfig { config = [], zip = true }, "0A 00 10 01"),
        ["records that are empty, not absent"] = (new SEntryData { data = new(), ownerguild = new() }, "0A 00 C2 02 00"),
        ["enumeration whose default is not 0"] = (new MsgChestEnterRequest { type = ChestType.ect_normal }, ""),
        ["enumeration"] = (new MsgChestEnterRequest { type = ChestType.ect_active, buycount = 1 }, "08 03 10 01"),
        ["record longer than 127 bytes"] =
            (new MsgCheckPlayerExitRequest { names = { new string('a', 130) } }, "0A 82 01" + string.Concat(Enumerable.Repeat(" 61", 130))),
    };

    /// <summary>What is read otherwise than it is written: the bytes that come, and those that go back.</summary>
    private static readonly Dictionary<string, (Contract Empty, string Read, string Written)> Rewritten = new()
    {
        ["packed list"] = (new MsgEncryptKey(), "0A 04 01 00 C8 01 08 05", "08 01 08 00 08 C8 01 08 05"),
        ["empty packed list"] = (new MsgEncryptKey(), "0A 00", ""),
        ["packed floats"] = (new SceneBattleResult(), "32 08 00 00 80 3F 00 00 00 40", "35 00 00 80 3F 35 00 00 00 40"),
        ["last number wins"] = (new MsgLoginSelectZone_CS(), "08 01 08 02", "08 02"),
        ["last bytes win"] = (new BattleSceneConfig(), "0A 02 01 02 0A 01 03", "0A 01 03"),
        ["a record that comes twice is merged"] =
            (new SEntryData(), "0A 04 08 01 10 02 0A 04 10 03 20 04", "0A 06 08 01 10 03 20 04"),
        ["any order"] = (new MsgChestEnterRequest(), "10 01 08 03", "08 03 10 01"),
        ["unknown members go behind the known ones, as they came"] =
            (new MsgLoginSelectZone_CS(), "10 81 00 1D 01 02 03 04 08 05 22 01 FF 29 01 02 03 04 05 06 07 08",
                "08 05 10 81 00 1D 01 02 03 04 22 01 FF 29 01 02 03 04 05 06 07 08"),
        ["unknown members of a record"] = (new SEntryData(), "0A 04 78 01 08 07", "0A 04 08 07 78 01"),
        ["unknown group"] = (new MsgLoginSelectZone_CS(), "13 08 01 1B 1C 14 08 05", "08 05 13 08 01 1B 1C 14"),
        ["unknown members of a message without members"] = (new MsgClientHeartbeatRequest(), "08 01", "08 01"),
    };

    /// <summary>
    /// The contract gives only the type to read as; the bytes must make reading fail. Limits of an
    /// inner block count even if the outer input goes on: in "0A 01 80 01" the block is one byte
    /// long, and its 80 announces a further byte that lies outside. The lengths FF FF FF FF 03 and
    /// FF FF FF FF 07 stand for 1,073,741,823 and 2,147,483,647 bytes, of which none follow.
    /// </summary>
    private static readonly Dictionary<string, (Contract Empty, string Bytes)> Refused = new()
    {
        ["ends inside a number"] = (new MsgLoginSelectZone_CS(), "08 AC"),
        ["ends behind a key"] = (new MsgLoginSelectZone_CS(), "08"),
        ["ends inside a text"] = (new MsgCheckPlayerExitRequest(), "0A 05 61"),
        ["length beyond all bounds"] = (new MsgCheckPlayerExitRequest(), "0A FF FF FF FF FF FF FF FF FF 01"),
        ["bytes that claim a gigabyte"] = (new BattleSceneConfig(), "0A FF FF FF FF 03"),
        ["text that claims a gigabyte, in a record"] = (new SceneBattleResult(), "0A 06 12 04 12 FF FF FF FF 03"),
        ["text that claims more than an array holds"] = (new SceneBattleResult(), "0A 06 12 04 12 FF FF FF FF 07"),
        ["ends inside a float"] = (new Positions(), "0D 00 00"),
        ["ends inside an unknown member"] = (new MsgLoginSelectZone_CS(), "15 00 00"),
        ["record that ends inside its member"] = (new SEntryData(), "0A 01 08 01 10"),
        ["packed element that ends outside its block"] = (new MsgEncryptKey(), "0A 01 80 01"),
        ["text for a number"] = (new MsgLoginSelectZone_CS(), "0A 01 61"),
        ["number for a text"] = (new SEntryHome(), "18 01"),
        ["float for a list of numbers"] = (new MsgEncryptKey(), "0D 00 00 00 00"),
        ["group for a record"] = (new SEntryData(), "0B 08 01 0C"),
        ["number of eleven bytes"] = (new MsgLoginSelectZone_CS(), "08 FF FF FF FF FF FF FF FF FF FF 01"),
        ["tag 0"] = (new MsgLoginSelectZone_CS(), "00 01"),
        ["group without an end"] = (new MsgLoginSelectZone_CS(), "13 08 01"),
        ["end of a group that never began"] = (new MsgLoginSelectZone_CS(), "14"),
        ["value that the enumeration lacks"] = (new MsgChestEnterRequest(), "08 04"),
        ["value that the enumeration lacks, in a list"] = (new MsgExchangeShopRequest(), "08 01 08 63"),
    };

    /// <summary>
    /// Passes on names instead of contracts, so that every case is reported under a readable
    /// sentence. A new entry in the table becomes a test without further work.
    /// </summary>
    public static TheoryData<string> WrittenCases => new(Written.Keys);

    public static TheoryData<string> RewrittenCases => new(Rewritten.Keys);

    public static TheoryData<string> RefusedCases => new(Refused.Keys);

    /// <summary>
    /// Covers both directions with one expected text: the message must encode to it, and the text,
    /// once read, must encode to itself.
    /// </summary>
    [Theory, MemberData(nameof(WrittenCases))]
    public void WritesAndReads(string name)
    {
        var (message, bytes) = Written[name];
        Assert.Equal(bytes, Hexadecimal(Codec.Encode(message)));
        // Only the type of the message is used here; its values have to come back out of the
        // bytes.
        Assert.Equal(bytes, Again(message, bytes));
    }

    /// <summary>
    /// For input that the encoder itself would not produce, so the expected output differs from
    /// what was read. The packed block "0A 04 01 00 C8 01", for instance, comes back as three
    /// single members 1, 0 and 200.
    /// </summary>
    [Theory, MemberData(nameof(RewrittenCases))]
    public void ReadsWhatOthersWriteOtherwise(string name)
    {
        var (empty, read, written) = Rewritten[name];
        Assert.Equal(written, Again(empty, read));
    }

    /// <summary>
    /// Demands two things of bad input: an InvalidDataException, and that a claimed length does not
    /// lead to an allocation of that size before the bytes are known to exist.
    /// </summary>
    [Theory, MemberData(nameof(RefusedCases))]
    public void Refuses(string name)
    {
        var (empty, bytes) = Refused[name];
        // Counts this thread alone, so tests that run beside this one do not disturb the figure.
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Assert.Throws wants exactly this type, so an IndexOutOfRangeException or an
        // EndOfStreamException fails the test, as does the FormatException of a mistyped
        // hexadecimal text.
        Assert.Throws<InvalidDataException>(() => Again(empty, bytes));
        // The million bytes leave room for the contract, the hexadecimal conversion and the
        // exception, yet lie far below the gigabyte that some cases claim.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);
    }

    /// <summary>The bytes as a new contract of the same type reads and writes them.</summary>
    private static string Again(Contract sample, string bytes)
    {
        // A new instance is needed because Merge adds to what a contract already holds, and
        // because the samples in the static tables are shared.
        var contract = (Contract)Activator.CreateInstance(sample.GetType())!;
        // Convert.FromHexString takes no spaces, so they go first. An empty text gives no bytes,
        // which leaves the contract as it was created.
        Codec.Merge(Convert.FromHexString(bytes.Replace(" ", "")), contract);
        return Hexadecimal(Codec.Encode(contract));
    }

    /// <summary>
    /// BitConverter prints "0A-06"; the dash becomes a space to match the tables. No bytes give an
    /// empty text, which is what the members at their default expect.
    /// </summary>
    private static string Hexadecimal(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');
}
