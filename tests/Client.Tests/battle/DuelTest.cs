using System.Diagnostics;
using Orvane.Battle;
using Orvane.Tests.Battle.Flow;
using Orvane.Unit;

namespace Client.Tests;

/// <summary>A player of duels, in English. The server's clock stands still, so turns come when the test releases them.</summary>
public abstract class DuelTest : BattleTest
{
    protected const string ResultMenu = "DuelResult";

    /// <summary>For a whole test.</summary>
    private static readonly TimeSpan deadline = TimeSpan.FromMinutes(4);

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private ulong? checksumAtGameOver;

    protected DuelTest() => ServerClock.Stop();

    protected static bool IsFighting => Host.gOrvRoots?.Battle.Status == OrvBattleStatus.InProgress && !IsOpen(ResultMenu);

    protected static IEnumerable<OrvUnit> SoldiersOf(int team) => Units.Where(unit => unit.uTeamId == team && unit.SoldierAttribute is not null);

    /// <summary>For what another process must do first, which on a busy machine takes long.</summary>
    protected void WaitUntil(Func<bool> isSo)
    {
        for (; !isSo(); Thread.Sleep(2))
        {
            Assert.True(watch.Elapsed < deadline, "It never happened.");
            Game.Frame(IsWaitingForServer ? 0.002f : 1 / 30f);
        }
    }

    protected void Search()
    {
        Click("MainCityUI", "duel");
        FramesUntilAnswered();
    }

    /// <summary>Returns when both have loaded, or only this client where the other is slower.</summary>
    protected void AwaitLoading()
    {
        WaitUntil(static () => IsOpen(BattleMenu));
        var checksum = new BattleChecksum(Root);
        checksumAtGameOver = null;
        QorBattle.Instance.onBattleUpdate += _ => checksum.Add();
        QorBattle.Instance.onBattleStatus += message => checksumAtGameOver = message.status == OrvBattleStatus.None ? checksum.Add() : null;
    }

    /// <summary>Reads the result, and goes back to the city.</summary>
    protected Outcome GoHome()
    {
        WaitUntil(static () => IsOpen(ResultMenu) && TextOf(ResultMenu, "window/title/text") != "Duel");
        var outcome = new Outcome(TextOf(ResultMenu, "window/title/text"), TextOf(ResultMenu, "window/status"), checksumAtGameOver);
        Frames(15);
        if (Main.Instance.IsInBattleState())
            Assert.DoesNotContain(Device.Sounds.Values, static sound => sound.Loops);
        Click(ResultMenu, "window/home");
        FramesUntilAnswered();
        Assert.True(Main.Instance.IsInMainState() && IsOpen("MainCityUI") && !IsOpen(ResultMenu));
        return outcome;
    }

    /// <summary>A slow response must not look like a lost connection.</summary>
    protected override void AfterFrame()
    {
        Assert.True(watch.Elapsed < deadline, "The battle never ended.");
        if (IsWaitingForServer)
            Thread.Sleep(10);
    }

    /// <param name="Checksum">Of each second and the last tick; null when the battle wasn't fought to its end.</param>
    public sealed record Outcome(string Title, string Reason, ulong? Checksum);
}
