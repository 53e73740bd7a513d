/*
 * Checks what a server keeps and whom it lets in: accounts across restarts and damaged files,
 * repeated requests, faulty connections, and the program run as a process of its own. Tests sign
 * in with SocketClient, change an account by Win, replace the server by Restart and read the
 * account back by Gems. A new account has 150 gems, which the expected sums start from. Warnings
 * from the server's threads are awaited with NextWarning, and Dispose fails a test that leaves one
 * untaken.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using ProtoMsg;

namespace LocalServer.Tests;

public sealed class ServerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    /// <summary>
    /// Filled by the server's threads while a test waits, hence collections that can block until an
    /// item comes.
    /// </summary>
    private readonly BlockingCollection<string> warnings = [], infos = [];
    private Server server;

    public ServerTests() => server = new Server(Options);

    /// <summary>
    /// Made anew at each use but with the same folder and collections, so a restarted server finds
    /// the old accounts and warns in the same place.
    /// </summary>
    private ServerOptions Options => new(folder) { Info = infos.Add, Warning = warnings.Add };

    /// <summary>
    /// Three kinds of damage to Ben's file: text that isn't JSON any more, the id of another
    /// account, and valid JSON with a null where an entry belongs.
    /// </summary>
    [Theory]
    [InlineData("{", "")]
    [InlineData("\"Id\": 1002", "\"Id\": 1001")]
    [InlineData("\"Stars\": {}", "\"Stars\": { \"1001\": null }")]
    public void WhatAPlayerHasWonSurvivesARestartAndADamagedNeighbour(string sound, string damaged)
    {
        using (SocketClient anna = SocketClient.SignIn(server, "anna's key"), ben = SocketClient.SignIn(server, "ben's key"))
            Win(anna, 5);
        // Anna signs in first and gets the id 1001, so in sorted order her file comes first and
        // Ben's second.
        string[] files = [.. Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Order()];
        Assert.DoesNotContain("anna's key", File.ReadAllText(files[0]));
        string text = File.ReadAllText(files[1]).Replace(sound, damaged);
        File.WriteAllText(files[1], text);

        Restart(Options);

        using SocketClient again = SocketClient.SignIn(server, "anna's key"), next = SocketClient.SignIn(server, "ben's key");
        Assert.Equal(155ul, Gems(again));
        Assert.Contains("damaged", NextWarning());
        // The damaged file is kept under another name with its content unchanged, so it can still
        // be repaired by hand.
        Assert.Equal(text, File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.damaged", SearchOption.AllDirectories))));
    }

    [Fact]
    public void WhoseAccountCannotBeSavedPlaysOnAndTheNextSaveKeepsAll()
    {
        string file = Path.Combine(folder, "Server", "Accounts", "1001.json");
        // A directory under the name of the first account's file makes saving fail until it is
        // deleted below.
        Directory.CreateDirectory(file);
        using (var anna = SocketClient.SignIn(server, "anna"))
        {
            Assert.Contains(file, NextWarning());
            anna.Request<MsgBattleStartResponse>(new MsgBattleStartRequest { chapterlevel = 1001 });
            var end = anna.Request<MsgBattleEndResponse>(new MsgBattleEndRequest { chapterlevel = 1001, win = true, star = { true } });
            // The battle brings 10 gems and succeeds for the player, although the account can't be
            // written.
            Assert.Equal((0u, 160ul), (end.code, Gems(anna)));
            Assert.Contains(file, NextWarning());
            Directory.Delete(file);
            // The first save that works has to write the whole account: 150, the 10 from the
            // battle and these 5.
            Win(anna, 5);
        }

        Restart(Options);

        using var again = SocketClient.SignIn(server, "anna");
        Assert.Equal(165ul, Gems(again));
    }

    [Fact]
    public void NeitherASecondServerNorAnOldCopyOverwritesWhatWasWon()
    {
        using (var anna = SocketClient.SignIn(server, "anna"))
        {
            string file = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Single();
            // The copies are made before the win and hold 150 gems under the same id. With twenty
            // of them, hardly any order of reading puts the real file last by chance.
            for (int copy = 0; copy < 20; copy++)
                File.Copy(file, Path.ChangeExtension(file, $"copy{copy}.json"));
            Assert.Contains("--data", Assert.Throws<FolderInUseException>(() => new Server(Options)).Message);
            Win(anna, 5);
        }

        Restart(Options);

        using var again = SocketClient.SignIn(server, "anna");
        Assert.Equal(155ul, Gems(again));
    }

    [Fact]
    public void AResentRequestGetsItsFirstResponseUntilTheNextLogin()
    {
        using var first = SocketClient.SignIn(server, "anna");
        Assert.Equal(150ul, Gems(first));
        // The number of the request just answered. It is set back by one below, so that the next
        // request carries it again.
        uint sequence = first.Sequence;
        Win(first, 5);

        using SocketClient second = first.Reconnect();
        second.Sequence = sequence - 1;
        // The account has 155 by now, but the repeated number gets the response stored for it,
        // even over a new connection.
        Assert.Equal(150ul, Gems(second));

        using var third = SocketClient.SignIn(server, "anna");
        // This request has the same number again, but the login has cleared the stored responses,
        // so it is answered afresh.
        Assert.Equal((155ul, sequence), (Gems(third), third.Sequence));
        second.AwaitPush<MsgOfflineByDuplicateLoginPush>();
        second.AwaitEnd();
        first.AwaitEnd();
        // The first connection was replaced by a reconnect and not by another login, so it ends
        // without that push.
        Assert.Null(first.TakePush<MsgOfflineByDuplicateLoginPush>());
    }

    [Fact]
    public void UnknownRequestsGetAnEmptyResponseAndHeartbeatsNone()
    {
        using var client = SocketClient.SignIn(server, "anna");
        client.Send(Envelopes.Wrap(new MsgClientHeartbeatRequest(), 0));
        client.Send(Envelopes.Wrap(new MsgUpdateAccessDataRequest { acctoken = new string('x', 20_000) }, 77));

        // Takes the first message that comes. Its number is 77, so the heartbeat before it got no
        // response.
        MsgPackageData response = client.Await(static _ => true);

        Assert.Equal((2u, 1053u, 77u, 0), (response.category_id, response.type_id, response.seqid, response.message!.Length));
        Assert.Contains(infos, static line => line.Contains(nameof(MsgUpdateAccessDataRequest)));
    }

    [Fact]
    public void AHeartbeatThatOvertakesTheLoginDoesNoHarm()
    {
        using var client = SocketClient.Connect(SocketClient.SelectZone(server, "anna"));
        client.Send(Envelopes.Wrap(new MsgClientHeartbeatRequest(), 0));
        Assert.Equal(RequestCode.Code_OK, client.Enter());
    }

    [Theory]
    [InlineData("a wrong password", "PasswdIncorrect")]
    [InlineData("a wrong reconnect key", "ReconnKeyIncorrect")]
    [InlineData("no login", "before it has signed in")]
    [InlineData("no encryption", "isn't encrypted")]
    [InlineData("another key", "Dropped")]
    [InlineData("too much padding", "padding")]
    [InlineData("too much when inflated", "inflates")]
    public void AnIntruderLosesOnlyTheOwnConnection(string fault, string warning)
    {
        using var player = SocketClient.SignIn(server, "anna");
        // The ticket is copied, as one case changes its password and the player's own must stay as
        // it is.
        using var intruder = SocketClient.Connect(Protocol.Codec.Copy(player.Ticket));
        MessagePackage request = Envelopes.Wrap(new MsgGetMoneyRequest(), 1);
        switch (fault)
        {
            case "a wrong password":
                intruder.Ticket.loginPasswd++;
                Assert.Equal(RequestCode.Code_Login_PasswdIncorrect, intruder.Enter());
                break;
            case "a wrong reconnect key":
                Assert.Equal(RequestCode.Code_Login_ReconnKeyIncorrect, intruder.Enter(player.ReconnectKey + 1));
                break;
            case "no login":
                intruder.Send(request);
                break;
            case "too much padding":
                intruder.Send([1, 0, 9, 0, 0]);
                break;
            case "too much when inflated":
                // A megabyte of zeros shrinks to a small message, so the size shows only when it
                // is inflated.
                request.msg!.message = new byte[1 << 20];
                intruder.Send(Framing.Write(request, SocketClient.CipherOf(player.Ticket.encryptKey!)));
                break;
            default:
                intruder.Send(Framing.Write(request, fault == "another key" ? Cipher.CreateRandom() : null));
                break;
        }

        intruder.AwaitEnd();
        Assert.Contains(warning, NextWarning());
        // The player uses the same account over another connection, which still has to answer.
        Assert.Equal(150ul, Gems(player));
    }

    [Fact]
    public void ALongRequestLeavesThreadsToOthers() => server.Run(static _ =>
    {
        // The delegate runs under the server's lock. The pause gives other work time to queue up
        // for it, and the pool must still have a thread for the item below.
        Thread.Sleep(300);
        using var done = new ManualResetEventSlim();
        ThreadPool.QueueUserWorkItem(_ => done.Set());
        Assert.True(done.Wait(SocketClient.Deadline), "All threads wait for the lock.");
    });

    [Fact]
    public void ASilentClientIsDropped()
    {
        Restart(Options with { GreetingTimeout = TimeSpan.FromMilliseconds(50) });
        using var silent = new SocketClient(server.GamePort);
        silent.AwaitEnd();
        Assert.Contains("silent", NextWarning());
    }

    /// <summary>
    /// Exit code 137 is 128 + 9, the shell's way to report an end by signal 9. A killed program
    /// can't clean up, yet its folder has to be free afterwards.
    /// </summary>
    [Theory]
    [InlineData("TERM", 0)]
    [InlineData("KILL", 137)]
    public async Task OnItsOwnItPrintsItsAddressFirstAndHoldsItsFolderUntilItEnds(string signalName, int exitCode)
    {
        // The test's own server has to let go of the folder before the program can take it.
        server.Dispose();
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "LocalServer"), ["--data", folder]) { RedirectStandardOutput = true };
        using Process program = Process.Start(start)!;
        try
        {
            // Without a proxy, as one set in the environment could catch the request to the local
            // address.
            using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false });
            string? address = await program.StandardOutput.ReadLineAsync().WaitAsync(SocketClient.Deadline);
            Assert.Contains("<server ip=\"127.0.0.1\"", await web.GetStringAsync(address));
            Assert.Throws<FolderInUseException>(() => new Server(Options));

            using Process signal = Process.Start("sh", ["-c", $"kill -{signalName} {program.Id}"]);
            await program.WaitForExitAsync().WaitAsync(SocketClient.Deadline);
            Assert.Equal(exitCode, program.ExitCode);
            Restart(Options);
        }
        finally
        {
            // Does nothing if the program has ended, and stops it if an assertion failed before.
            program.Kill();
        }
    }

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, recursive: true);
        Assert.Empty(warnings);
    }

    private static ulong Gems(SocketClient client) => client.Request<MsgGetMoneyResponse>(new MsgGetMoneyRequest())
        .money!.money.Single(static money => money.type == (uint)MoneyType.MoneyType_Diamond).value;

    /// <summary>
    /// Changes the account inside the server and saves it at once, so the gems are on disk when the
    /// call returns, if the file can be written.
    /// </summary>
    private void Win(SocketClient client, ulong gems) => server.Run(zone =>
    {
        Player player = zone.FindPlayer(client.PlayerId)!;
        player.Account.AddMoney(MoneyType.MoneyType_Diamond, gems);
        player.Save();
    });

    /// <summary>
    /// The old server goes first, because two can't hold the same folder.
    /// </summary>
    private void Restart(ServerOptions options)
    {
        server.Dispose();
        server = new Server(options);
    }

    /// <summary>
    /// Waits up to the deadline, as a warning may come after the response. It also takes the
    /// warning out, which Dispose relies on.
    /// </summary>
    private string NextWarning()
    {
        Assert.True(warnings.TryTake(out string? warning, SocketClient.Deadline), "The server never warned.");
        return warning;
    }
}
