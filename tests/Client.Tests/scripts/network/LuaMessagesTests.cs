/*
 * Checks the conversion between script tables and message contracts, through net.encode and
 * net.decode in script and through LuaMessages in C#. The constructor loads the module into the
 * global net, which the scripted cases rely on. A mistake in a table must surface as a
 * ScriptException whose text leads to the member at fault.
 */
using Protocol;
using ProtoMsg;

namespace Client.Tests;

public class LuaMessagesTests : ScreenTest
{
    public LuaMessagesTests()
    {
        Startup.BeginScreens("EN");
        Run("net = require 'net'");
    }

    /// <summary>
    /// The values sit at edges: 2^53 ends the range in which a double holds every whole number,
    /// 4294967295 is the largest uint, and the bytes 0 and 255 show that strings pass as raw bytes.
    /// What the table leaves out comes back as a default: 0, an empty string or an empty list, but
    /// nil for a nested message. A nil table counts as an empty one.
    /// </summary>
    [Theory]
    [InlineData("SEntryBaseData", "{ uid = 2^53, pos = { x = 3, y = 4 } }", "m.uid == 2^53 and m.pos.y == 4 and m.entryType == 0")]
    [InlineData("DtoAreaInfo", "{ isExeUpdate = true, zonelist = { { zoneName = '北' }, {} } }", "m.isExeUpdate and #m.zonelist == 2 and m.zonelist[1].zoneName == '北'")]
    [InlineData("MsgPackageData", "{ message = '\\0\\255' }", "m.message == '\\0\\255'")]
    [InlineData("MsgEncryptKey", "{ data = { 1, 4294967295 } }", "m.data[2] == 4294967295")]
    [InlineData("MsgUserTalentOperateRequest", "{ oType = 2 }", "m.oType == 2")]
    [InlineData("MoneyFreshInfo.Money", "{ value = 5 }", "m.value == 5")]
    [InlineData("MsgClientMainDataResponse", "nil", "m.data == nil and m.charname == '' and #m.chapter == 0")]
    public void ATableComesBackAsItWasSent(string contract, string table, string check) =>
        Assert.Equal(true, Run($"local m = net.decode('{contract}', net.encode('{contract}', {table})) return {check}"));

    /// <summary>
    /// The table names its members in another order than the initializer, which must not change the
    /// bytes.
    /// </summary>
    [Fact]
    public void TheBytesAreThoseOfTheContract() => Assert.Equal(
        Codec.Encode(new MsgCharacterEnergyResponse { energy = -5, interval = 300 }),
        LuaMessages.Encode("MsgCharacterEnergyResponse", (ScriptTable?)Run("return { interval = 300, energy = -5 }")));

    /// <summary>Their ids don't all follow those of their requests.</summary>
    [Fact]
    public void EveryResponseIsFoundByItsRequest()
    {
        // Types without an address are left out, as they are only parts of other messages.
        string[] messages = [.. typeof(Contract).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Contract)) && ((Contract)Activator.CreateInstance(type)!).Address is not null)
            .Select(static type => type.Name)];
        IEnumerable<string> found = messages
            .Where(static name => (name.EndsWith("Request") || name.EndsWith("_CS")) && name != nameof(MsgClientHeartbeatRequest))
            .Select(LuaMessages.ResponseOf);

        // Sorting makes the order of the types irrelevant, yet a response that is found twice or
        // not at all still fails the comparison.
        Assert.Equal(messages.Where(static name => name.EndsWith("ponse") || name.EndsWith("_SC")).Order(), found.Order());
    }

    /// <summary>
    /// Member names are case-sensitive, a fault in a nested table is reported under the nested
    /// contract, and list places count from 1, so 'two' is data[2].
    /// </summary>
    [Theory]
    [InlineData("MsgNone", "{}", "no message MsgNone")]
    [InlineData("DtoAreaInfo", "{ zonelist = { { zoneID = 1 } } }", "no member DtoAreaZoneInfo.zoneID")]
    [InlineData("DtoAreaInfo", "{ areaId = -1 }", "DtoAreaInfo.areaId")]
    [InlineData("DtoAreaInfo", "{ areaId = 1.5 }", "DtoAreaInfo.areaId")]
    [InlineData("DtoAreaInfo", "{ areaName = {} }", "DtoAreaInfo.areaName")]
    [InlineData("DtoAreaInfo", "{ zonelist = { zoneId = 1 } }", "DtoAreaInfo.zonelist must be a list")]
    [InlineData("MsgEncryptKey", "{ data = { 1, 'two' } }", "MsgEncryptKey.data[2]")]
    public void AMistakeIsAnErrorThatNamesIt(string contract, string table, string error) =>
        Assert.Contains(error, Assert.Throws<ScriptException>(() => Run($"net.encode('{contract}', {table})")).Message);
}
