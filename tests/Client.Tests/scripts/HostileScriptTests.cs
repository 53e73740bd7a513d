namespace Client.Tests;

/// <summary>Scripts come from whatever server a player has named. They reach the game, and nothing else of the machine.</summary>
public class HostileScriptTests : MenuTest
{
    /// <summary>
    /// Each script keeps what it gets hold of in "got", has it pasted into the text input, or changes the clipboard or the terminal.
    /// </summary>
    [Theory]
    [InlineData("got = System.Func_String.CreateDelegate(System.Func_String, Engine.Game.Device, 'get_Clipboard')()")]
    [InlineData("got = System.Func_String.op_Equality")]
    [InlineData("input.Held:Add(Engine.Key.LeftControl) got = input.HoldsControl or nil")]
    [InlineData("input:get_Held():Add(Engine.Key.LeftControl) got = input.HoldsControl or nil")]
    [InlineData("Engine.Game.Start(Engine.Game.Device, nil) got = menus:GetFileUserPath()")]
    [InlineData("UiEvents.MouseMove = function() input:Press(Engine.Key.LeftControl) input:Press(Engine.Key.V) end")]
    [InlineData("got = Engine.Sound('any bytes')")]
    [InlineData("text.Text = 'evil' field:Send('OnDoubleClick') field:Send('UseClipboard') text.Text = ''")]
    [InlineData("print('\\27]0;x\\7')")]
    [InlineData("menus:DeleteDirectory(menus:GetFileUserPath() .. '../../Saves') got = not ResourceLibrary.IsExistFile(save) or nil")]
    public void AScriptGetsHoldOfNothingButTheGame(string script)
    {
        Begin();
        Device.Clipboard = "secret";
        InputField field = new SceneObject("field").Add<InputField>();
        field.IsFocused = true;
        string save = Path.Combine(Game.Folders.Data, "Saves", "player.bin");
        SafeFile.Write(save, "progress"u8.ToArray());

        using var terminal = new StringWriter();
        Action<LogLine> print = static line => Terminal.PrintError($"{line.Level}: {line.Text}");
        System.IO.TextWriter before = Console.Error;
        Console.SetError(terminal);
        Log.Written += print;
        Scripts.Run($"input, menus, save = Engine.Game.Input, GUIMgr.Instance, [[{save}]]");
        Scripts.Run($"field = UiEvents.Selected text = field:Get(InputField) pcall(function() {script} end)");
        Device.Input.Pointer = new(1, 1);
        Frames();
        Log.Written -= print;
        Console.SetError(before);

        Assert.Equal((null, "", "secret"), (Scripts.Find<object>("got"), field.Text, Device.Clipboard));
        Assert.DoesNotContain('\e', terminal.ToString());
        // What is refused is logged.
        TakeProblems();
    }

    /// <summary>Each start reads all of it, long after the script's server has been left.</summary>
    [Fact]
    public void WhatAScriptSavesTakesLittleRoom()
    {
        Begin();
        Scripts.Run("""
            for type = 0, 3 do GameSetting.instance:SetSavingData(type, string.rep('x', 10000000), true) end
            for i = 1, 20 do Engine.Game.Preferences:Set('x' .. i, string.rep('x', 500000)) end
            Engine.Game.Preferences:Save()
            CrashReports.Start('')
            for i = 1, 20 do CrashReports.NoteZone(i, string.rep('x', 300000)) end
            """);
        Assert.InRange(new DirectoryInfo(Game.Folders.Data).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length), 1, 2_000_000);
        TakeProblems();
    }

    /// <summary>A terminal would run the first line at once.</summary>
    [Fact]
    public void WhatAScriptSharesIsOneLine()
    {
        Begin();
        Scripts.Run("GUIMgr.Instance:SendMessageToSocial(0, 0, 'evil\\n', 'Greenvale\\r\\27[201~', '', 'http://game.example/')");
        Assert.Equal("evil  Greenvale \uFFFD[201~ http://game.example/", Device.Clipboard);
    }

    /// <summary>The content's usual address is this machine's, where another program may listen at the same port.</summary>
    [Fact]
    public void AScriptReachesNoOtherProgramOfTheMachine()
    {
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, "http://game.example/loginlist.xml");
        PrivateNetwork.Guard(BuildSettings.NamedServers);
        try
        {
            Begin();
            Scripts.Run($"request = Engine.WebRequest.Get('{BuildSettings.ContentAddress}')");
            WebRequest request = Scripts.Find<WebRequest>("request")!;
            Assert.True(SpinWait.SpinUntil(() => { Frames(); return request.IsDone; }, TimeSpan.FromSeconds(30)));
            Assert.Contains("on the player's own network", request.Error);
        }
        finally
        {
            PrivateNetwork.Guard();
            Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, null);
        }
    }
}
