/*
 * Checks the services that Lua scripts reach through GUIMgr: message boxes, floating texts,
 * folders, text coding, a change of coordinates and web requests. Most calls answer at once, and a
 * test compares what the scripts told or returned. A web request is answered later, from within a
 * frame, so its test keeps running frames until both callbacks have reported.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Client.Tests;

/// <summary>What scripts ask of the menus' manager besides menus.</summary>
public class ScriptServicesTests : MenuTest
{
    [Fact]
    public void ScriptsShowBoxesAndFloatingTexts()
    {
        // Show calls ok at once, which stands for the player's agreement and sets isAgreed.
        Script("""
            MessageBox = { Show = function(text, ok, cancel, yes, no) tell(text, cancel, yes, no) ok() end }
            FloatText = { Show = function(text, color) tell(text, color.g) end }
            """);
        GUIMgr menus = Begin();
        bool isAgreed = false;
        menus.MessageBox("Leave?", () => isAgreed = true, null, null, "No");
        menus.FloatText("+5", new Color(0, 0.5f, 0));
        Assert.Equal(["Leave? nil nil No", "+5 0.5"], Told());
        Assert.True(isAgreed);
    }

    [Fact]
    public void ScriptsChangeFoldersOnlyAmongThePlayersData()
    {
        GUIMgr menus = Begin();
        string outside = Path.Combine(Folder, "other");
        Directory.CreateDirectory(outside);
        menus.DeleteDirectory(outside);
        menus.DeleteDirectory(menus.GetFileUserPath() + "../../../other");
        menus.DeleteDirectory(Game.Folders.Data);
        menus.CreateDirectory(outside + "/new", "");
        // Each of the four calls is refused with one report: an absolute path, one that climbs out
        // by "..", the data folder itself and a new folder outside.
        Assert.Equal(4, TakeProblems().Length);
        // This also proves that the folder still exists, since listing a missing one throws.
        Assert.Empty(Directory.GetFileSystemEntries(outside));

        string own = menus.GetFileUserPath() + "5";
        menus.CreateDirectory(own, "");
        Assert.True(Directory.Exists(own));
        menus.DeleteDirectory(own);
        Assert.False(Directory.Exists(own));
    }

    [Fact]
    public void TextsAreFormattedAndCoded()
    {
        Begin();
        // Placeholder {0} takes the first entry of the Lua table, which has index 1 there. Base64
        // is made from the UTF-8 bytes, so "ü" counts as C3 BC.
        Assert.Equal(
            ["7 of 10 (x)", "5d41402abc4b2a76b9719d911017c592", "w7xiZXI=", "über"],
            Scripts.Run("""
                local menus = GUIMgr.Instance
                return menus:StringFomat("{0} of {1} ({2})", { 7, 10, "x" }), menus:MD5_Encrypt("hello"), menus:String2Base("über"), menus:Base2String("w7xiZXI=")
                """));
    }

    [Fact]
    public void AThingOfTheWorldCanStandBelowOneOfAScreen()
    {
        GUIMgr menus = Begin();
        Camera eye = new SceneObject("eye") { Position = new(5, 0, -10) }.Add<Camera>();
        eye.IsMain = true;
        Vector3 below = menus.UIWorldToGameWorld(menus.UIRoot!.Position, new(3, 2, 15));
        // The middle of the screen falls on the camera's own x and y. Of the second argument, the
        // depth 15 alone shows in the result.
        Assert.Equal((5, 0, 15), (MathF.Round(below.X, 3), MathF.Round(below.Y, 3), MathF.Round(below.Z, 3)));
    }

    [Fact]
    public void AWebFormIsAnsweredSomeFramesLater()
    {
        Begin();
        using var server = new HttpListener();
        string address = $"http://127.0.0.1:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        Scripts.Run($$"""
            GUIMgr.Instance:HttpRequest("{{address}}", { ["X-Name"] = "Ann" }, "text=hi", function(result, text) tell(result, text) end)
            GUIMgr.Instance:HttpRequest("file:///etc", nil, "", function(result, text) tell(result, text) end)
            """);
        // This blocks the test's thread, so the request has to leave without a further frame.
        HttpListenerContext asked = server.GetContext();
        string form = new StreamReader(asked.Request.InputStream).ReadToEnd();
        asked.Response.Close(Encoding.UTF8.GetBytes($"{form} {asked.Request.Headers["X-Name"]}"), willBlock: true);

        List<string> told = [];
        // Waits through at most 500 rounds of 10 ms, about five seconds and the time of the
        // frames.
        for (int i = 0; i < 500 && told.Count < 2; i++, Thread.Sleep(10))
        {
            Frames();
            told.AddRange(Told());
        }
        // The answers may come in either order, hence the sorting. The callback gets 0 for success
        // and 1 for failure.
        Assert.Equal(["0 text=hi Ann", "1 error :\"file:///etc\" is not an HTTP URL."], told.Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Port 0 lets the system choose a free port. It is released on return, so that the
    /// HttpListener, whose prefix needs a definite number, can take it.
    /// </summary>
    private static int FreePort()
    {
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        return ((IPEndPoint)free.LocalEndpoint).Port;
    }
}
