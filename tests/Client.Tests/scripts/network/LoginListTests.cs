/*
 * Checks where the client takes its list of login servers from: the web, its cache file or the
 * list built into the content. The constructor hosts the text in served and points an environment
 * variable at it. Check then runs one whole round, from StartCheckConf through Update in every
 * frame to FinishCheckConf, and returns the ports, which tell the lists apart. Rounds in one test
 * build on each other, since a good list is left in the cache for the next.
 */
using System.Text;
using LocalServer;

namespace Client.Tests;

public sealed class LoginListTests : ClientTest
{
    /// <summary>
    /// Starts open, so requests are answered at once. A reset holds them back until it is set
    /// again.
    /// </summary>
    private readonly ManualResetEventSlim mayRespond = new(true);
    private readonly WebHost web;
    private string served = "", requested = "";

    public LoginListTests()
    {
        Content(("loginlist_dev.xml", Relay.ListOf("built-in")));
        web = new WebHost(path =>
        {
            requested = path;
            mayRespond.Wait();
            // Read only after the wait, so a request that was held back gets the text as it is at
            // its release.
            return Encoding.UTF8.GetBytes(served);
        });
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, web.Address + "loginlist.xml");
    }

    private static ConfigFileManager List => ConfigFileManager.instance;

    private static string CacheFile => PlatformUtils.SAVE_PATH + "/loginlist_dev.bin";

    [Fact]
    public void TheCacheNestsThreeLevelsOfJson()
    {
        served = """<a><other/><loginserver><server ip="h" port="1" name="A" index="2"/></loginserver><loginserver><server port="3"/></loginserver></a>""";
        Assert.Equal("1 3", Check());
        // Each level is stored as text inside the next, which is why the quotes are escaped once
        // more at each depth. Servers of both lists are numbered on, and missing attributes become
        // "" or 0.
        Assert.Equal(
            """{"loginserver":"{\"server:0\":\"{\\\"ip\\\":\\\"h\\\",\\\"port\\\":\\\"1\\\",\\\"name\\\":\\\"A\\\",\\\"index\\\":2}\",""" +
            """\"server:1\":\"{\\\"ip\\\":\\\"\\\",\\\"port\\\":\\\"3\\\",\\\"name\\\":\\\"\\\",\\\"index\\\":0}\"}","address":"ADDRESS"}""".Replace("ADDRESS", BuildSettings.LoginList),
            SaveFile.Read(CacheFile));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<a><loginserver/></a>")]
    [InlineData("<html><body>Sign in to this network</body></html>")]
    [InlineData("<a><loginserver>")]
    [InlineData("<a><loginserver><server port='9'/><other/></loginserver></a>")]
    [InlineData("<a><loginserver><server port='9' index='x'/></loginserver></a>")]
    [InlineData("<a><loginserver><server port='9'/></loginserver>DEEP</a>")]
    public void AnUnusableListGivesWayToTheCacheThenToTheBuiltInOne(string unusable)
    {
        served = Relay.ListOf(1, 2);
        Check();
        // Deep enough to freeze the client for seconds.
        served = unusable.Replace("DEEP", $"{Repeat("<x>")}{Repeat("</x>")}");
        Assert.Equal("1 2", Check());
        // This cache is intact but names another address, so it must not serve this one. The
        // others have broken inner JSON, half a surrogate pair, and a list without servers.
        string left = SaveFile.Read(CacheFile)!.Replace(web.Address, "http://left.example/");
        foreach (string unfit in (string[])[left, """{"loginserver":"[1"}""", """{"loginserver":"\ud800"}""", """{"loginserver":"{}"}"""])
        {
            SaveFile.Write(CacheFile, unfit);
            Assert.Equal("built-in", Check());
        }

        static string Repeat(string tag) => string.Concat(Enumerable.Repeat(tag, 80_000));
    }

    [Theory]
    [InlineData(true, "2")]
    [InlineData(false, "1")]
    public void ALateListServesTheNextCheckIfItIsUsable(bool isUsable, string next)
    {
        served = Relay.ListOf(1);
        Check();
        served = isUsable ? Relay.ListOf(2) : "<broken";
        mayRespond.Reset();
        // Frames of 5 seconds let the check run out of time while the answer is held back, and the
        // cached port 1 serves. A check with frames of 0 seconds wouldn't get there.
        Assert.Equal("1", Check(frameSeconds: 5));
        mayRespond.Set();
        Assert.Equal(next, Check());
    }

    [Fact]
    public void NoServerLearnsTheAccountKeyOfAnother()
    {
        string local = KeyFor("http://127.0.0.1:5000/loginlist.xml"), first = KeyFor("https://one.example/loginlist.xml");

        Assert.Equal(Game.Machine.Id, local);
        // Scheme, port and path don't change the key, only the host does. Hosts in a private
        // network share one key, and this machine gets the plain id.
        Assert.Equal(first, KeyFor("http://one.example:81/other.xml"));
        string near = KeyFor("http://192.168.0.5:5000/loginlist.xml");
        Assert.Equal(near, KeyFor("http://10.0.0.7:5001/loginlist.xml"));
        Assert.Distinct([local, near, first, KeyFor("https://two.example/loginlist.xml")]);

        static string KeyFor(string address)
        {
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, address);
            string key = "";
            new LocalSignIn().SignIn(user => key = user.Id);
            return key;
        }
    }

    [Fact]
    public void OfficialChannelsHaveAListOfTheirOwnWithCountries()
    {
        BrennkitManager.instance.platform = ProtoMsg.AccType.AccType_adr_official;
        // i / 2 + 1 gives A and B the index 1, C and D 2, E and F 3. The description names the
        // first server of each index and, at the end, the last server F.
        served = $"<a><loginserver>{string.Concat("ABCDEF".Select(static (name, i) => $"<server name='{name}' index='{i / 2 + 1}'/>"))}</loginserver></a>";
        Check();
        Assert.Equal(("loginlist_new.xml", "A;1;C;2;E;3;F;3"), (requested, List.m_ConfigData.DescribeCountries()));
    }

    public override void Dispose()
    {
        // A request may still be waiting in the host, so it is released before the host is
        // disposed.
        mayRespond.Set();
        web.Dispose();
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        base.Dispose();
    }

    /// <summary>As the login does it.</summary>
    /// <returns>The ports of the list.</returns>
    private static string Check(float frameSeconds = 0)
    {
        List.StartCheckConf();
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                // Game time moves only by frameSeconds, whereas the 30 seconds below are real time
                // and end a check that hangs.
                Game.Frame(frameSeconds);
                List.Update();
                return List.CheckConfEnd();
            },
            TimeSpan.FromSeconds(30)));
        // The local list is forced only when the first attempt finds nothing usable.
        Assert.True(List.ParseConfData(forceLocal: false) || List.ParseConfData(forceLocal: true));
        List.FinishCheckConf(forceFinish: false);
        return string.Join(' ', List.m_ConfigData.mListLoginServer.Select(static server => server.mServerPort));
    }
}
