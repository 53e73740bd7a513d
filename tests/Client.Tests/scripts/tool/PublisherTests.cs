/*
 * Checks what reaches the publisher, and what its answers change, through the log and the
 * account's state. A test may first give the scripts their roles, then begins the game, and only
 * then calls the account, because the reports ask the scripts for their values. Sent captures the
 * log around one action and returns the cleaned lines. The other tests feed JSON or plain text to
 * the callbacks, and look at the result code, the preferences or what the scripts told.
 */
using ProtoMsg;

namespace Client.Tests;

public class PublisherTests : MenuTest
{
    /// <summary>
    /// The odd values matter: the id 7.9 must arrive as 7, and a name function that returns nothing
    /// must give an empty name.
    /// </summary>
    private const string Role = """
        MainData = { GetCharId = function() return 7.9 end, GetCharName = function() end, GetLevel = function() return 12 end,
          GetVipLevel = function() return 3 end, GetCreationTime = function() return 99 end }
        ServerListData = { GetCurrentZoneId = function() return 4 end, GetCurrentZoneName = function() return "North" end }
        """;

    /// <summary>What the publisher would have got, as the log shows it.</summary>
    private static string Sent(Action action)
    {
        using LogCapture log = Log.Capture();
        // Only what is logged during the action counts, so lines from the start of the game don't
        // get in.
        action();
        // The prefix goes first, since the filter looks at how the remaining text starts.
        return string.Join('\n', log.Lines.Select(static line => line.Text.Replace("[PELNAR]Publisher: ", "")).Where(static text => !text.StartsWith("The scripts")));
    }

    /// <summary>
    /// The first word picks the format and the rest must fill it: "level" needs three values, so
    /// "level 3 1" gets the list of keys instead. A purchase depends on its type as well: "useitem"
    /// takes two more values, "costgold" more than two, and "gift" reports its type alone.
    /// </summary>
    [Theory]
    [InlineData("level 3 1 2", """{"key":"level","value":{"id":"3","result":"1","star":"2"}}""")]
    [InlineData("level 3 1", "data report:valid args: key id result star")]
    [InlineData("purchase useitem 5 2", """{"key":"purchase","value":{"type":"useitem","id":"5","num":"2"}}""")]
    [InlineData("purchase costgold 5 2", "data report:valid args: key type reason num price")]
    [InlineData("purchase gift 5 2", """{"key":"purchase","value":{"type":"gift"}}""")]
    [InlineData("reward", "data report:invalid args!")]
    [InlineData("ovra born", """{"key":"ovra","value":{"event":"born","roleid":7,"roleName":"","rolelevel":12,"zoneid":"4","zoneName":"North"}}""")]
    [InlineData("telvo a b", "data report:out of length")]
    [InlineData("other a b", """{"key":"other","value":{}}""")]
    public void EventsAreDescribedAsTheirKeysWant(string args, string expected)
    {
        Script(Role);
        Begin();
        string sent = Sent(() => Account.SendDataReport(args.Split(' ')));
        Assert.Equal(expected, sent.Replace("event {", "{").Replace("\\u0022", "\"").Replace("\"{", "{").Replace("}\"", "}"));
        TakeProblems();
    }

    [Fact]
    public void AReportOfTheEndSaysWhatIsKnownByThen()
    {
        Script(Role);
        Begin();
        // The scripts don't tell of any fighting power yet.
        string sent = Sent(() => Account.SendDataReport(["pribe", "3"]));
        Assert.Contains("roleVipLevel", sent);
        Assert.DoesNotContain("power", sent);
        TakeProblems();
    }

    /// <summary>
    /// The self channel succeeds within the call itself; the other one only sends its data and has
    /// no success yet.
    /// </summary>
    [Theory]
    [InlineData(AccType.AccType_self_adr, "7F2D5A08C3B64E91A0D7F35C26E1B94A", "self", true)]
    [InlineData(AccType.AccType_adr_huawei, "5A9E72D0F41C8B36E09D27AF5C31B84E", "huawei_global", false)]
    public void OnlyOurOwnChannelsAreReadyAtOnce(AccType channel, string app, string name, bool isReady)
    {
        Begin();
        Account.platform = channel;
        string sent = Sent(Account.InitPlatform);
        Assert.Contains($$"""{"platform":"{{(int)channel}}","tdappid":"{{app}}","tdchannel":"{{name}}"}""", sent);
        Assert.Equal(isReady, Account.ResultCode == BrennkitManager.ERetCode.eCode_Succ);
    }

    /// <summary>
    /// The steps build on each other: the code 1 sets success and the flag true is stored as 1, an
    /// answer without a code leaves that success, and a code written as the string "3" still counts
    /// as a number.
    /// </summary>
    [Fact]
    public void AnAnswerChangesOnlyWhatItTells()
    {
        Begin();
        (Account.session, Account.salt) = ("old", "grain");
        Account.OnInitCallback("""{"code":1,"no_wexin":true}""");
        Assert.Equal((BrennkitManager.ERetCode.eCode_Succ, 1), (Account.ResultCode, Game.Preferences.GetInt("no_wexin")));
        Account.OnInitServerCallback("""{"note":"without a code"}""");
        Assert.Equal(BrennkitManager.ERetCode.eCode_Succ, Account.ResultCode);
        Account.OnInitServerCallback("""{"code":"3"}""");
        Assert.Equal(BrennkitManager.ERetCode.eCode_Cancel, Account.ResultCode);
    }

    /// <summary>
    /// The self channel quits whatever the answer is. The quick channel quits on "exit", but an
    /// empty answer has the scripts ask the player.
    /// </summary>
    [Theory]
    [InlineData(AccType.AccType_self_adr, "whatever", true, "")]
    [InlineData(AccType.AccType_adr_quick, "exit", true, "")]
    [InlineData(AccType.AccType_adr_quick, "", false, "asked")]
    [InlineData(AccType.AccType_adr_pribe, "x", false, "left")]
    public void ThePublishersAnswerEndsTheGameOrAsksThePlayer(AccType channel, string answer, bool isOver, string told)
    {
        Script("""function ShowExit() tell("asked") end function ExitGame() tell("left") end""");
        Begin();
        Account.platform = channel;
        Account.OnExitCallback(answer);
        Assert.Equal((isOver, told), (Game.HasQuit, string.Concat(Told())));
    }
}
