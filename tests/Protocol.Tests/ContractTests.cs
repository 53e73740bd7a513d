/*
 * Tests what contracts promise beyond their plain bytes: independent copies, refusal of invalid
 * enumeration values and of endless nesting, and the mapping between addresses and message types.
 * The last test runs the class generator as a separate process under another language. Schema
 * supplies the types by reflection, and Block builds nested input by hand.
 */
using System.Buffers;
using System.Diagnostics;
using Protocol;
using ProtoMsg;

namespace ProtocolTests;

public class ContractTests
{
    [Fact]
    public void CopySharesNothing()
    {
        var original = new SEntryData { data = new() { uid = 7 }, monster = new() { formation = new() { form = { 1, 2 } } } };
        // The bytes 98 06 are the key 792 = 99 << 3 | 0, so this is tag 99 with the number 1,
        // stored as an unknown member.
        original.GetExtensionObject(true)!.Write<byte>([0x98, 0x06, 0x01]);
        // Taken before the copy is changed, as the state that the original must still have at the
        // end.
        byte[] bytes = Codec.Encode(original);

        SEntryData copy = Codec.Copy(original);
        // Changes a nested record, a list three levels down and the unknown members, since each
        // could be shared by a copy that is too shallow.
        copy.data!.uid = 8;
        copy.monster!.formation!.form.Add(3);
        copy.GetExtensionObject(true)!.Clear();

        Assert.Equal(bytes, Codec.Encode(original));
    }

    [Fact]
    public void ValueThatItsEnumerationLacksIsNotWritten() =>
        Assert.Throws<InvalidDataException>(() => Codec.Encode(new MsgChestEnterRequest { type = 0 }));

    /// <summary>Overflowing the stack would end the program, whatever sent the message.</summary>
    [Fact]
    public void EndlessRecordsAreRefused()
    {
        var drop = new MonsterDropInfo.DropInfo { randomitems = { new() { items = { new() } } } };
        // Closes the circle: drop holds an item whose box is drop again, so a walk through the
        // records would not end.
        drop.randomitems[0].items[0].box = drop;
        Assert.Throws<InvalidDataException>(() => Codec.Encode(drop));

        byte[] bytes = [];
        // Builds from the inside out. Every pass wraps the bytes in three records, with tags 6, 3
        // and 1, which makes 300 levels in all.
        for (int i = 0; i < 100; i++)
            bytes = Block.Field(1, Block.Field(3, Block.Field(6, bytes)));
        Assert.Throws<InvalidDataException>(() => Codec.Decode<MonsterDropInfo.DropInfo>(bytes));
    }

    [Fact]
    public void TextSetToNullIsEmpty() => Assert.Empty(Codec.Encode(new SEntryHome { name = null! }));

    /// <summary>Each category lists its type ids by the names of their messages; a few have no message here.</summary>
    [Fact]
    public void TypeIdsAndContractsAgree()
    {
        // From ids to contracts: the name of the id must be that of the class which NewContract
        // creates. Where no class exists both sides are null, and that counts as agreement. The
        // cast to int unboxes the value, so it needs enumerations that are based on int.
        foreach (MsgCategory category in Enum.GetValues<MsgCategory>().Where(each => each < MsgCategory.ClientMsgCategoryMax))
            foreach (object id in Enum.GetValues(TypeIds(category)))
                Assert.Equal(Schema.Find($"ProtoMsg.{id}"), new Address(category, (uint)(int)id).NewContract()?.GetType());

        // The other way round, which finds a message whose address is missing from its category's
        // list or stands there under another name.
        foreach (Contract message in Schema.Contracts.Select(Schema.Create))
            if (message.Address is { } address)
                Assert.Equal(message.GetType().Name, Enum.GetName(TypeIds(address.Category), (int)address.TypeId));

        // The plus sign is how reflection names a nested type: Login leads to
        // "ProtoMsg.LoginTypeId+Login".
        static Type TypeIds(MsgCategory category) => Schema.Find($"ProtoMsg.{category}TypeId+{category}")!;
    }

    [Fact]
    public void UnknownAddressHasNoContract()
    {
        Assert.Null(new Address(MsgCategory.Login, 9999).NewContract());
        Assert.Null(new Address(MsgCategory.ServerInfo, 1).NewContract());
        Assert.Null(new SEntryData().Address);
    }

    /// <summary>Swedes, among others, have a minus sign of their own, which no compiler takes.</summary>
    [Fact]
    public void TheBuildWritesTheSameClassesUnderEverySystemLanguage()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("protocol-tests"), build = new(AppContext.BaseDirectory);
        try
        {
            File.WriteAllText(Path.Combine(folder.FullName, "way.proto"), "syntax = \"proto2\"; package Ways; enum Way { Way_Back = -1; }");
            // The tool is expected in a sibling folder of the same build: from
            // bin/Protocol.Tests/debug the path leads to bin/ProtoClasses/debug/ProtoClasses.
            // Another output layout breaks this line.
            string tool = Path.Combine(build.Parent!.Parent!.FullName, "ProtoClasses", build.Name, "ProtoClasses");
            using Process run = Process.Start(new ProcessStartInfo(tool, [folder.FullName, folder.FullName, "way.proto"]) { Environment = { ["LC_ALL"] = "sv_SE.UTF-8" } })!;
            // The generated file is read only after the process has ended, when it is complete.
            run.WaitForExit();

            Assert.Contains("Way_Back = -1,", File.ReadAllText(Path.Combine(folder.FullName, "way.cs")));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
