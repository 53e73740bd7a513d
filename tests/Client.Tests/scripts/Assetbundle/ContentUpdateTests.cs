/*
 * Packs sources with BundlePacker, lets the local server publish them and runs the client against
 * that, to see what is downloaded, cached, run, refused or deleted. Write adds a source, and
 * Publish packs all sources into ContentFolder as a numbered list with its bundles;
 * PublishManifest and EditList then alter what was published, so they need a Publish first. Some
 * tests go through the login with UpdateAndSignIn, in which the client restarts with its new
 * bundles, and others call Check on the manager directly. The cache outlives Game.Stop and
 * Game.Start, which is how a test meets old content in a new run.
 */
using System.IO.Compression;
using System.Text.Json.Nodes;
using ContentTool;

namespace Client.Tests;

/// <summary>Content that the packer packs and the local server publishes, on its way into the whole client.</summary>
public sealed class ContentUpdateTests : WholeClientTest
{
    /// <summary>
    /// A bundle is named after the folder of its sources, such as notes.vordal for notes/a.txt, but
    /// scripts go into lua.vordal. The main bundle holds a single entry, the manifest that lists
    /// which bundle depends on which.
    /// </summary>
    private const string ScriptBundle = "lua.vordal", MainBundle = "assetbundles.vordal";

    public ContentUpdateTests()
    {
        ContentFolder = Path.Combine(Folder, "published");
        // Without a network of a known kind nothing is fetched in the background, so a test sees
        // just the downloads it asks for.
        Game.Machine.Network = NetworkKind.None;
        RestartServer();
    }

    private static AssetBundleManager Bundles => AssetBundleManager.Instance!;

    private static string Cache => AssetsUtility.GetCachePath();

    private string ContentAddress => new Uri(new Uri(Server.ListAddress), "Assetbundles_android/").AbsoluteUri;

    /// <summary>
    /// Null until a main script from PublishMotto has run, for the shipped one sets no such
    /// variable.
    /// </summary>
    private static object? Motto => ScriptHost.Scripts.Find<object>("Motto");

    [Fact]
    public void AnUpdateChangesAScriptAndATableAndOnlyWhatChangedComesAgain()
    {
        var changed = new OrvGlobalData { id = (int)OrvGlobalDataId.ReloginOnBackground, value = "4711" };
        Write("dat/tglobal.bytes", SampleGame.Make(changed).LoadAssetData<TextAsset>("dat/tGlobal")!.Bytes);
        PublishMotto("first");
        UpdateAndSignIn();
        Assert.Equal(("first", 4711, "1"), (Motto, Main.Instance.mAppPauseConfigTime, GameSetting.instance.option.mResVersion));

        // With the table's bundle gone from both versions, fetching it again would fail. The 4711
        // after the second update therefore has to come from the cache, while the changed script
        // bundle is downloaded.
        File.Delete(Path.Combine(ContentFolder!, "1.dat.vordal"));
        PublishMotto("second");
        File.Delete(Path.Combine(ContentFolder!, "2.dat.vordal"));
        Game.Stop();
        Game.Start(Device, Game.Folders);
        UpdateAndSignIn();
        Assert.Equal(("second", 4711), (Motto, Main.Instance.mAppPauseConfigTime));

        RestartClient();
        Assert.Equal("second", Motto);
    }

    [Theory]
    [InlineData("damaged", "Its MD5 isn't the listed one.")]
    [InlineData("cut", "Its MD5 isn't the listed one.")]
    [InlineData("endless", "The response is longer than")]
    [InlineData("missing", "404")]
    [InlineData("listed garbage", "It is no bundle.")]
    public void ABadDownloadNeverRunsAndThePlayerStillGetsIn(string fault, string warning)
    {
        PublishMotto("evil");
        string file = Path.Combine(ContentFolder!, "1." + ScriptBundle);
        byte[] bytes = File.ReadAllBytes(file);
        bytes[^30] ^= 1;
        // "cut" leaves 100 bytes, "endless" sends a megabyte where the list promises less, and
        // "damaged" keeps the length with one bit flipped. "missing" is written here too and
        // deleted just below.
        File.WriteAllBytes(file, fault == "cut" ? bytes[..100] : fault == "endless" ? new byte[1 << 20] : bytes);
        if (fault == "missing")
            File.Delete(file);
        if (fault == "listed garbage")
        {
            File.WriteAllBytes(file, bytes[..100]);
            // The list now names the MD5 of the cut file, so that check passes, and the file has
            // to be refused because it can't be opened as a bundle.
            EditList("1", ScriptBundle, entry => entry["md5"] = AssetsUtility.GetMd5Hash(bytes[..100]));
        }

        // The restart that this waits for still comes, because the main bundle arrives whole and
        // is saved.
        UpdateAndSignIn();

        Assert.Null(Motto);
        Assert.False(File.Exists(Cache + ScriptBundle));
        string[] problems = TakeProblems();
        Assert.Contains(problems, problem => problem.Contains(warning));
        Assert.All(problems, static problem => Assert.Contains($"{ScriptBundle} couldn't be downloaded", problem));
    }

    [Theory]
    [InlineData(ScriptBundle)]
    [InlineData(MainBundle)]
    public void ADamagedFileInTheCacheIsFetchedAgain(string bundle)
    {
        PublishMotto("sound");
        UpdateAndSignIn();
        byte[] bytes = File.ReadAllBytes(Cache + bundle);
        byte[] damaged = [.. bytes];
        // One flipped bit a third of the way into the file is enough. The next check has to notice
        // it, fetch the bundle again and restart the client, or the wait in UpdateAndSignIn would
        // not end.
        damaged[bytes.Length / 3] ^= 1;
        File.WriteAllBytes(Cache + bundle, damaged);
        Game.Stop();
        Game.Start(Device, Game.Folders);

        UpdateAndSignIn();

        Assert.Equal("sound", Motto);
        Assert.Equal(bytes, File.ReadAllBytes(Cache + bundle));
        Assert.Contains($"{bundle} is damaged", TakeProblems()[0]);
    }

    /// <summary>
    /// Each case stops the start in another way: a main script that doesn't compile, a table that
    /// can't be read, a login script that defines nothing, and a manifest with null among the
    /// dependencies. The last has a branch of its own below, because the packer writes the manifest
    /// itself.
    /// </summary>
    [Theory]
    [InlineData("scripts/main.lua")]
    [InlineData("dat/tglobal.bytes")]
    [InlineData("scripts/menus/login.lua", "-- no login")]
    [InlineData(MainBundle)]
    public void ContentWithWhichTheClientCannotStartGivesWayToTheMendedOne(string faulty, string text = "= garbage")
    {
        PublishMotto("faulty");
        if (faulty == MainBundle)
        {
            PublishManifest("""{ "type": "BundleManifest", "dependencies": { "lua.vordal": [null] } }""");
        }
        else
        {
            Write(faulty, System.Text.Encoding.UTF8.GetBytes(text));
            Publish();
        }
        Assert.Contains("has been deleted. Please start the game again.", UpdateInVain());
        Assert.False(Directory.Exists(Cache));

        // The faulty sources have to go first, since Publish packs whatever lies there and would
        // put them into the mended version as well.
        Directory.Delete(Path.Combine(Folder, "sources"), recursive: true);
        Game.Stop();
        Game.Start(Device, Game.Folders);
        PublishMotto("mended");
        UpdateAndSignIn();
        Assert.Equal("mended", Motto);
    }

    [Theory]
    [InlineData("function login.Awake() error('faulty') end", "[]")]
    [InlineData("", "[null]")]
    public void WhoConfirmsThatTheLoginFailedGetsTheShippedOne(string fault, string dependencies)
    {
        byte[] login = Game.Content.Load<TextAsset>("scripts/menus/login")!.Bytes;
        // Lua keeps the last definition of a function, so the appended one replaces the login's
        // own Awake. In the second case the script stays sound, and the null in the manifest is
        // the fault.
        Write("scripts/menus/login.lua", [.. login, .. System.Text.Encoding.UTF8.GetBytes($"\n{fault}\n")]);
        Write("prefabs/menus/login.json", File.ReadAllBytes(Path.Combine(Game.Folders.Content, "prefabs/menus/login.json")));
        Publish();
        PublishManifest($$"""{ "type": "BundleManifest", "dependencies": { "prefabs/menus.vordal": {{dependencies}} } }""");
        BeginClient();
        PressStart();
        // Menus can be null while the client restarts, hence the question mark.
        FramesUntil(static () => Menus?.FindMenu("MessageBox") != null);
        TakeProblems();

        Menus.FindMenu("MessageBox")!.Owner.FindChild("window/ok")!.Send("OnClick");
        AwaitStartButton();

        // Confirming the message has to remove the downloaded content from the cache; otherwise
        // the next start would meet the same login again.
        Assert.False(File.Exists(Cache + MainBundle));
    }

    [Fact]
    public void AnEndlessChainOfDependenciesCostsOnlyItsBundles()
    {
        PublishMotto("sound");
        // Each bundle depends on the next, from b0 to b200000. Following such a chain by recursion
        // could exhaust the stack, which ends the whole process, so the load has to give up with
        // null and leave the other bundles usable.
        PublishManifest($$"""{ "type": "BundleManifest", "dependencies": { {{string.Join(", ", Enumerable.Range(0, 200_000).Select(static i => $"\"b{i}\": [\"b{i + 1}\"]"))}} } }""");
        UpdateAndSignIn();

        Assert.Null(Bundles.LoadAssetBundle("b0"));
        Assert.Equal("sound", Motto);
    }

    [Fact]
    public void ADamagedInstallationCostsNoDownloads()
    {
        // The damage is done to a copy, for the other tests read the same installed content.
        string content = CopyContent();
        File.WriteAllText(Path.Combine(content, "maincity/city.json"), "{ = garbage");
        Game.Stop();
        Game.Start(Device, Game.Folders with { Content = content });
        PublishMotto("sound");
        BeginClient();
        PressStart();
        Main before = Main.Instance;
        FramesUntil(() => before.IsDestroyed);
        PressStart();
        Assert.Contains("Please start the game again. If", AwaitNotice());
        // The fault lies in the installation, and deleting the downloads wouldn't cure it. So the
        // notice is worded differently and the cache stays.
        Assert.True(File.Exists(Cache + MainBundle));
    }

    [Fact]
    public void WhoseCacheCannotBeEmptiedLearnsWhereItLies()
    {
        // A folder behind a link can't be deleted by the link's path, whoever tries.
        string elsewhere = Directory.CreateDirectory(Path.Combine(Folder, "elsewhere")).FullName;
        // The parent folder must exist before the link can be made in it. The slash at the end is
        // cut off so that the link takes the place of the cache folder itself.
        Directory.CreateDirectory(Path.GetDirectoryName(Cache.TrimEnd('/'))!);
        Directory.CreateSymbolicLink(Cache.TrimEnd('/'), elsewhere);
        Write("scripts/main.lua", "= garbage"u8.ToArray());
        Publish();
        Assert.Contains($"Please delete the folder {Cache} and start the game again.", UpdateInVain());
    }

    /// <summary>
    /// The names would lead out of the cache folder, by a relative path, an absolute one or a
    /// backslash, or collide with files that the cache keeps for itself, whatever their case. The
    /// last case has a size that is no number.
    /// </summary>
    [Theory]
    [InlineData("name", "../../player.bin")]
    [InlineData("name", "/tmp/bundle")]
    [InlineData("name", "..\\options.bin")]
    [InlineData("name", "Versions.txt")]
    [InlineData("name", "assetpathtable.txt/x")]
    [InlineData("name", "lua.vordal.manifest")]
    [InlineData("size", "large")]
    public void AHostileEntryIsSkipped(string key, string value)
    {
        StartClient();
        Write("notes/a.txt", "a"u8.ToArray());
        EditList(Publish(), "notes.vordal", entry => (entry[key], entry["need"]) = (value, "1"));
        Check();

        Assert.Null(Bundles.LoadAssetBundle(value));
        Assert.Contains("unusable name or size", Assert.Single(TakeProblems().Distinct()));
        string[] files = ["assetbundles.vordal", "assetbundles.vordal.manifest", "assetpathtable.txt", "serverversions.txt", "versions.txt"];
        // The complete listing shows that the skipped entry left nothing behind, under its own
        // name or another.
        Assert.Equal(files, Directory.EnumerateFileSystemEntries(Cache).Select(Path.GetFileName).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void AListCannotFillTheDisk()
    {
        var plan = new DownloadPlan();
        // Each bundle claims 2,147,483,647 bytes. Four make 8,589,934,588, just under 8 × 2^30,
        // and a fifth would exceed it, so four are planned and a single problem covers the rest.
        plan.Compare([.. Enumerable.Range(0, 9).Select(static i => new VersionItem($"b{i}", "1", "md5", $"{int.MaxValue}", "1"))], new BundleCache());

        Assert.Equal(4, plan.BeforePlay.Count);
        Assert.Contains("more than 8 GB", Assert.Single(TakeProblems()));
    }

    /// <summary>
    /// Plain HTTP is accepted for this machine alone, and a host that the settings name needs
    /// HTTPS. The whole host has to match: a longer name that begins with it, or the name in front
    /// of an @, is another host. A file address is refused even for localhost.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:9/", true)]
    [InlineData("http://localhost/", true)]
    [InlineData("https://game.example/content/", true)]
    [InlineData("http://game.example/content/", false)]
    [InlineData("https://game.example.evil.example/", false)]
    [InlineData("https://game.example@evil.example/", false)]
    [InlineData("file://localhost/etc/", false)]
    public void ContentComesOnlyFromHostsThatTheSettingsName(string address, bool isTrusted)
    {
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, "https://game.example/list.xml");
        Assert.Equal(isTrusted, ContentOrigin.IsTrusted(address));
    }

    [Fact]
    public void ACheckAtAnUntrustedAddressFailsLikeOneWithoutAnswer()
    {
        StartClient();
        List<bool> events = [];
        Bundles.isChecking += events.Add;
        Bundles.CheckAssets("file:///etc/");
        FramesUntil(static () => !Bundles.ischecking);
        // Listeners hear the beginning and the end although nothing was requested, so whoever
        // waits for the end isn't left waiting.
        Assert.Equal([true, false], events);
        Assert.Contains("not a trusted content server", Assert.Single(TakeProblems()));
    }

    [Fact]
    public void AProgressHandlerThatFailsDoesNotStopTheRun()
    {
        StartClient();
        PublishMotto("late");
        // The handler throws whenever progress is told. The bundle must arrive nonetheless, and
        // Distinct folds the repeated reports into one.
        Bundles.onCheckPercent += static _ => throw new InvalidOperationException("progress");
        Check();
        Assert.True(File.Exists(Cache + ScriptBundle));
        Assert.Contains("progress", Assert.Single(TakeProblems().Distinct()));
    }

    /// <summary>
    /// The first path would be packed into assetbundles.vordal, which is the main bundle's name.
    /// The second differs from notes/a.txt just by case, and the packer compares in lower case, as
    /// its message shows.
    /// </summary>
    [Theory]
    [InlineData("assetbundles/a.txt")]
    [InlineData("Notes/A.txt")]
    public void ThePackerRefusesWhatWouldHideAnotherFile(string path)
    {
        Write("notes/a.txt", "a"u8.ToArray());
        Write(path, "b"u8.ToArray());
        Assert.Contains(path.ToLowerInvariant(), Assert.Throws<ContentException>(Publish).Message);
    }

    [Fact]
    public void ALoadThatMissesABundleFetchesItWithItsDependencies()
    {
        StartClient();
        PublishSign();
        Check();
        int rechecks = 0;
        List<float> progress = [];
        Bundles.isNeedRecheck += _ => rechecks++;
        Bundles.onCheckPercent += progress.Add;
        // Two tiny bundles are outstanding. Their size rounds to "0.00M", which still differs from
        // the empty text that means nothing is left.
        Assert.Equal(("0.00M", "1"), (Bundles.GetNeedLoadSize(), Game.Preferences.GetString("NeedRemote")));

        List<string> errors = [];
        SceneObject? sign;
        // A load that lacks a bundle returns null and starts a download, so the caller has to ask
        // again when it has ended. The name is found in spite of its capitals.
        while ((sign = Bundles.LoadAsset<SceneObject>("Signs/Post", errors.Add)) is null)
        {
            // Asking while the download runs gives null as well and starts no other one, as the
            // count of two rechecks below confirms.
            Assert.Null(Bundles.LoadAsset<SceneObject>("signs/post"));
            Assert.True(Bundles.ischecking);
            FramesUntil(static () => !Bundles.ischecking);
        }

        Assert.Equal("board", sign.Child(0).Name);
        // The sign's bundle and that of the board it depends on were missing, and two failed loads
        // brought both.
        Assert.Equal((2, 2, ""), (rechecks, errors.Count, Bundles.GetNeedLoadSize()));
        Assert.Equal([0, 1], progress.Distinct());
    }

    [Fact]
    public void BeforeTheLoginHasLearntTheAddressNothingIsDownloaded()
    {
        StartClient();
        PublishSign();
        Check();
        Game.Stop();
        Game.Start(Device, Game.Folders);
        BeginClient();
        FramesUntil(static () => AssetBundleManager.Instance != null);
        // After the restart the cached list still tells that the bundle is missing, but not yet
        // from where to fetch it. The same load begins a download once the sign-in has supplied
        // the address.
        Assert.Null(Bundles.LoadAsset<SceneObject>("signs/post"));
        Assert.False(Bundles.ischecking);

        SignIn();
        Assert.Null(Bundles.LoadAsset<SceneObject>("signs/post"));
        Assert.True(Bundles.ischecking);
        FramesUntil(static () => !Bundles.ischecking);
    }

    [Fact]
    public void TheRestComesInTheBackgroundOnALocalNetworkAndIsReleasedWhenUnused()
    {
        StartClient();
        PublishSign();
        Check();
        Frames(5);
        Assert.False(Bundles.ischecking);

        Game.Machine.Network = NetworkKind.Local;
        FramesUntil(static () => Bundles.GetNeedLoadSize() == "" && !Bundles.ischecking);
        // A bundle is released after one second without use. The second load starts that time
        // anew, so 20 frames after it the bundle is still there, though 40 have passed since the
        // first; another 15 exceed the second.
        Bundles.releaseTime = 1;
        ContentBundle bundle = Bundles.LoadAssetBundle("signs.vordal")!;
        Frames(20);
        SceneObject sign = Bundles.LoadAsset<SceneObject>("signs/post")!;
        Frames(20);
        Assert.False(bundle.IsDestroyed);
        Frames(15);
        Assert.True(bundle.IsDestroyed);
        // What was loaded from the bundle has to stay usable after its release.
        Assert.Equal("board", sign.Instantiate().Child(0).Name);
    }

    [Fact]
    public void AnotherBuildWipesTheCacheAndKeepsTheOptions()
    {
        PublishMotto("old");
        UpdateAndSignIn();
        GameSetting.instance.option.mQualityLevel = 1;
        GameSetting.instance.SaveOption();
        Game.Stop();
        Game.Start(Device, Game.Folders);

        // The other build number is set before further frames run, so that the login meets it on
        // its way to the server list. The options lie outside the cache and have to survive the
        // wiping.
        BeginClient();
        (GameEnviroment.NETWORK_ENV, GameVersion.BUILD) = (GameEnviroment.EEnviroment.eRelease, "002");
        FramesUntil(static () => LoginStep == GameStateLogin.EInitState.eRequestServerListOK);

        Assert.Equal((null, 1), (Motto, GameSetting.instance.option.mQualityLevel));
        Assert.False(File.Exists(Cache + ScriptBundle));
    }

    /// <summary>A cache from before its server was recorded is used as ever.</summary>
    [Theory]
    [InlineData("https://left.example/assetbundles/", false)]
    [InlineData(null, true)]
    public void NoScriptOfAServerThatWasLeftEverRunsAgain(string? server, bool runs)
    {
        byte[] main = Game.Content.Load<TextAsset>("scripts/main")!.Bytes;
        Write("scripts/main.lua", [.. "print 'still here'\n"u8, .. main]);
        Publish();
        UpdateAndSignIn();
        JsonNode list = JsonNode.Parse(File.ReadAllText(Cache + AssetsUtility.ASSETVERSIONS))!;
        Assert.StartsWith(new Uri(new Uri(Server.ListAddress), "/").AbsoluteUri, (string?)list["server"]);
        // Null stands for a list without a recorded server, whose content is kept. Another
        // server's address must get the bundle deleted before its script can print.
        list["server"] = server;
        File.WriteAllText(Cache + AssetsUtility.ASSETVERSIONS, list.ToJsonString());
        Game.Stop();
        Game.Start(Device, Game.Folders);

        using LogCapture log = Log.Capture();
        // The log is captured before the client begins, since the line is printed as soon as the
        // cached main script runs.
        BeginClient();
        AwaitStartButton();

        Assert.Equal((runs, runs), (log.Lines.Any(static line => line.Text == "still here"), File.Exists(Cache + ScriptBundle)));
    }

    /// <summary>
    /// Scripts can add a manager of their own. One that began without a cache knows no server, and interrupted it learns of none.
    /// </summary>
    [Fact]
    public void NoScriptStoresContentWithoutItsServer()
    {
        StartClient();
        PublishSign();
        AssetBundleManager first = Bundles;
        // Empties the cache, so that the second manager begins without knowing a server. The first
        // then fills the folder again and records its own.
        first.DropContent();
        AssetBundleManager second = new SceneObject("second").Add<AssetBundleManager>();
        Check(first);
        second.CheckAssets(ContentAddress);
        Frames();
        // Breaks off the second manager's check after its first frames. The two calls below try to
        // download all the same, and must not leave a list that has bundles but no server.
        second.StopRoutines();
        second.CheckRemote();
        second.DownLoadRemote();
        FramesUntil(() => !second.ischecking);

        JsonNode list = JsonNode.Parse(File.ReadAllText(Cache + AssetsUtility.ASSETVERSIONS))!;
        Assert.True(list["assets"]!.AsArray().Count == 0 || (string?)list["server"] != "", list.ToJsonString());
        Assert.All(TakeProblems(), static problem => Assert.Contains("hasn't been compared", problem));
    }

    /// <summary>Scripts can begin a check while another one begins, and this machine's address is trusted for ever.</summary>
    [Fact]
    public void NoScriptStoresContentAsThatOfAnotherServer()
    {
        StartClient();
        PublishSign();
        Bundles.SetVersion("1");
        bool hasBegun = false;
        Bundles.isChecking += _ =>
        {
            // The inner check raises this event too, and without the flag it would begin another
            // one without end.
            if (!hasBegun)
            {
                hasBegun = true;
                Bundles.CheckAssets(ContentAddress);
            }
        };
        // The handler begins the check at ContentAddress while this one is still starting. What is
        // stored afterwards has to be recorded under the address it came from, and not under this
        // one.
        Bundles.CheckAssets("http://127.0.0.1:9/");

        string? server = "";
        FramesUntil(() => (server = (string?)JsonNode.Parse(File.ReadAllText(Cache + AssetsUtility.ASSETVERSIONS))!["server"]) != "");
        Assert.StartsWith(ContentAddress, server);
        FramesUntil(static () => !Bundles.ischecking);
        TakeProblems();
    }

    /// <summary>Scripts can add a manager of their own, which has a cache of its own in the same folder.</summary>
    [Fact]
    public void NoScriptBringsBackWhatTheNextServerHasDropped()
    {
        byte[] bytes = "of the first server"u8.ToArray();
        var bundle = new VersionItem(ScriptBundle, "1", AssetsUtility.GetMd5Hash(bytes), $"{bytes.Length}", "1");
        BundleCache cache = new(), other = new();
        foreach (BundleCache each in (BundleCache[])[cache, other])
        {
            each.SetServer("http://127.0.0.1:1/");
            each.SaveBundle(bundle, bytes);
        }
        new DownloadPlan().Compare([], cache);
        cache.SetServer("http://127.0.0.1:2/");
        // This cache still holds to the first server and writes into the shared folder after the
        // other has moved on. The file's name and MD5 are in order, yet the first cache must not
        // return it.
        other.SaveBundle(bundle, bytes);

        Assert.Null(cache.ReadBundle(ScriptBundle));
    }

    /// <summary>A bundle that is saved during the login restarts the client, and the player signs in again.</summary>
    private static void UpdateAndSignIn()
    {
        BeginClient();
        PressStart();
        // The restart replaces Main.Instance, so the old one is kept to wait for its end. If no
        // bundle is saved there is no restart and the wait fails, so this suits just those tests
        // that have something to download.
        Main before = Main.Instance;
        FramesUntil(() => before.IsDestroyed);
        SignIn();
    }

    /// <summary>The client restarts with what it has downloaded, and that fails.</summary>
    /// <returns>What the player reads then.</returns>
    private string UpdateInVain()
    {
        BeginClient();
        PressStart();
        return AwaitNotice();
    }

    private string AwaitNotice()
    {
        FramesUntil(static () => SceneObject.Find(DamageNotice.ObjectName) is not null);
        Frames(5);
        // The problems that led to the notice are expected and are taken away here; a test that
        // wants to look at them can't use this method.
        TakeProblems();
        return SceneObject.Find(DamageNotice.ObjectName)!.GetInChildren<Label>()!.Text;
    }

    private void Check() => Check(Bundles);

    private void Check(AssetBundleManager bundles)
    {
        // Asks for version 1, so this fits a test that has published once. It returns when the
        // check has ended, with or without success.
        bundles.SetVersion("1");
        bundles.CheckAssets(ContentAddress);
        FramesUntil(() => !bundles.ischecking);
    }

    private void Write(string path, byte[] bytes) => SafeFile.Write(Path.Combine(Folder, "sources", path), bytes);

    /// <summary>
    /// Packs all that has been written so far, including files of earlier calls, and returns the
    /// new version's number, "1" for the first.
    /// </summary>
    private string Publish() => BundlePacker.Pack(Path.Combine(Folder, "sources"), ContentFolder!);

    private void PublishMotto(string motto)
    {
        // The line is put in front of the shipped script, so the client starts as usual and Motto
        // tells which version of the script has run.
        byte[] main = Game.Content.Load<TextAsset>("scripts/main")!.Bytes;
        Write("scripts/main.lua", [.. System.Text.Encoding.UTF8.GetBytes($"Motto = '{motto}'\n"), .. main]);
        Publish();
    }

    /// <summary>
    /// The post takes its child from another folder and therefore from another bundle, which makes
    /// signs.vordal depend on wood.vordal.
    /// </summary>
    private void PublishSign()
    {
        Write("signs/post.json", """{ "name": "post", "children": [{ "from": "wood/board" }] }"""u8.ToArray());
        Write("wood/board.json", """{ "name": "board", "children": [] }"""u8.ToArray());
        Publish();
    }

    /// <summary>Replaces the manifest in what was published last.</summary>
    private void PublishManifest(string manifest)
    {
        string file = Path.Combine(ContentFolder!, "1." + MainBundle);
        // The archive is written back when this block ends, so the bytes for the MD5 and the size
        // may be read only after it. Without the new values in the list, the client would refuse
        // the file as damaged.
        using (ZipArchive archive = ZipFile.Open(file, ZipArchiveMode.Update))
        {
            archive.Entries.Single().Delete();
            using var writer = new StreamWriter(archive.CreateEntry("manifest.json").Open());
            writer.Write(manifest);
        }
        byte[] bytes = File.ReadAllBytes(file);
        EditList("1", MainBundle, entry => (entry["md5"], entry["size"]) = (AssetsUtility.GetMd5Hash(bytes), $"{bytes.Length}"));
    }

    private void EditList(string version, string bundle, Action<JsonNode> edit)
    {
        string file = Path.Combine(ContentFolder!, version + ".versions.txt");
        JsonNode list = JsonNode.Parse(File.ReadAllText(file))!;
        // Single fails the test when the list has no entry of that name or several, so an edit
        // can't silently miss.
        edit(list["assets"]!.AsArray().Single(entry => (string?)entry!["name"] == bundle)!);
        File.WriteAllText(file, list.ToJsonString());
    }
}
