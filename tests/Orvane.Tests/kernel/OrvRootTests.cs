/*
 * Drives a whole OrvRoot through Update and records what its message handlers and timer actions
 * do. Send puts messages into Orv2Qor, the next Update hands them to the handlers registered in
 * views, and Receive notes their text. Qor2Orv carries messages the other way. Each test has its
 * own root, and the order of the received texts is the main thing checked.
 */
using Engine;

namespace Orvane.Tests.Kernel;

public class OrvRootTests
{
    private readonly OrvDisDaCenter views = new();
    private readonly List<string> received = [];
    private readonly OrvRoot root;

    public OrvRootTests() => root = new OrvRoot(views, null, 0, 0, 300, 300);

    [Fact]
    public void ManagersAreFoundByTheirOwnTypeOnly()
    {
        Assert.NotNull(root.GetMgr<OrvBattle>());
        Assert.Same(root.GetMgr<OrvUnitMgr>(), root.UnitMgr);
        // OrvRoot looks for the exact type, so asking for an interface finds nothing.
        Assert.Null(root.GetMgr<IOrvRootRegister>());
    }

    [Fact]
    public void MessagesComeKindByKindAndTheNewestFirst()
    {
        Listen(OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG, OrvDefineDisMsgEnum.SDDM_BATTLE_INFO_MSG);
        Send(OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG, "A");
        Send(OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG, "B");
        Send(OrvDefineDisMsgEnum.SDDM_BATTLE_INFO_MSG, "C");

        // Sent as A, B, C and received as C, B, A: the kinds have an order of their own, in which
        // INFO comes before DROP, and within a kind the newest is first.
        root.Update(0.1f);

        Assert.Equal(["C", "B", "A"], received);
    }

    [Fact]
    public void MessagesThatNobodyWantsAreGoneAfterTheTick()
    {
        Send(OrvDefineDisMsgEnum.SDDM_GAMEOVER_MSG, "over");
        Send((OrvDefineDisMsgEnum)19, "unknown");
        // Neither a number without a name nor a negative one may make Update throw.
        Send((OrvDefineDisMsgEnum)(-1), "unknown");
        root.Update(0.1f);

        // The handler comes one tick too late: messages without a handler are dropped, not kept
        // until one appears.
        Listen(OrvDefineDisMsgEnum.SDDM_GAMEOVER_MSG);
        root.Update(0.1f);

        Assert.Empty(received);
    }

    [Fact]
    public void AHandlerAddedTwiceIsCalledTwiceUntilOneIsRemoved()
    {
        const OrvDefineDisMsgEnum kind = OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG;
        Listen(kind, kind);
        Send(kind, "A");
        root.Update(0.1f);
        // Takes away one of the two equal registrations, so B arrives once after A arrived twice.
        views.SubDisposeHandle(kind, Receive);
        Send(kind, "B");
        root.Update(0.1f);
        Assert.Equal(["A", "A", "B"], received);
    }

    [Fact]
    public void APausedBattleKeepsEverythingForLater()
    {
        Listen(OrvDefineDisMsgEnum.SDDM_CAST_SKILL_MSG);
        root.TimerMgr.DelayAction(0, () => received.Add($"tick of {root.deltaTime}"));
        Send(OrvDefineDisMsgEnum.SDDM_CAST_SKILL_MSG, "cast");
        root.GamePaused = true;
        // While paused, neither the timer action nor the message may be used up, as both are
        // expected after the pause.
        root.Update(0.5f);
        Assert.Empty(received);

        root.GamePaused = false;
        root.Update(0.5f);

        // The managers' tick runs before messages go out to the views. deltaTime holds the step
        // during the tick and is 0 again afterwards.
        Assert.Equal(["tick of 0.5", "cast"], received);
        Assert.Equal(0, root.deltaTime);
    }

    [Fact]
    public void WhatViewsAskForArrivesBeforeTheManagersTick()
    {
        root.Qor2OrvDis.AddDisposeHandle(OrvDefineDisMsgEnum.SDDM_CAST_SKILL_MSG, Receive);
        root.TimerMgr.DelayAction(0, () => received.Add("tick"));
        root.Qor2Orv.Collect(new Message(OrvDefineDisMsgEnum.SDDM_CAST_SKILL_MSG, "cast"));
        root.Update(0.1f);
        // A second update shows that neither the message nor the action is repeated.
        root.Update(0.1f);
        Assert.Equal(["cast", "tick"], received);
    }

    [Fact]
    public void AHandlerMayEndTheBattle()
    {
        // Restart is called in the middle of delivery. The message of the other kind, sent for the
        // same tick, must then not reach its handler.
        views.AddDisposeHandle(OrvDefineDisMsgEnum.SDDM_GAMEOVER_MSG, (_, _) => root.Restart());
        Listen(OrvDefineDisMsgEnum.SDDM_SCREENLOCAK_MSG);
        Send(OrvDefineDisMsgEnum.SDDM_GAMEOVER_MSG, "over");
        Send(OrvDefineDisMsgEnum.SDDM_SCREENLOCAK_MSG, "late");

        root.Update(0.1f);

        Assert.Empty(received);
    }

    [Fact]
    public void WhatAHandlerSendsIsReadWithTheNextTick()
    {
        const OrvDefineDisMsgEnum kind = OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG;
        Listen(kind);
        // Sends the same message again while it is being delivered. Were it read in the same tick,
        // Update would not come to an end; instead each tick delivers it exactly once.
        views.AddDisposeHandle(kind, (_, msg) => root.Orv2Qor.Collect(msg));
        Send(kind, "A");

        for (int i = 1; i <= 3; i++)
        {
            root.Update(0.1f);
            Assert.Equal(i, received.Count);
        }
    }

    [Fact]
    public void AFailingHandlerMissesOnlyItsOwnMessages()
    {
        using LogCapture log = Log.Capture();
        const OrvDefineDisMsgEnum kind = OrvDefineDisMsgEnum.SDDM_BATTLE_DROP_MSG;
        // This handler is registered first and throws for A and B. Receive, behind it on the same
        // kind, still gets both, and the other kind is delivered too. Each failure is logged once,
        // and the second update adds none.
        views.AddDisposeHandle(kind, static (_, msg) => throw new FormatException(((Message)msg).Text));
        Listen(kind, OrvDefineDisMsgEnum.SDDM_SCREENLOCAK_MSG);
        Send(kind, "A");
        Send(kind, "B");
        Send(OrvDefineDisMsgEnum.SDDM_SCREENLOCAK_MSG, "C");

        root.Update(0.1f);
        root.Update(0.1f);

        Assert.Equal(["B", "A", "C"], received);
        Assert.Equal(["FormatException: B", "FormatException: A"], log.Problems);
    }

    [Fact]
    public void AnErrorEndsTheTickButNotTheBattle()
    {
        root.TimerMgr.DelayAction(0, () => throw new FormatException());
        root.TimerMgr.DelayAction(0, () => received.Add("next tick"));

        // Unlike a handler's error, one from a timer action leaves Update. The ticking flag and
        // deltaTime must still be reset, or the next tick would start from a wrong state.
        Assert.Throws<FormatException>(() => root.Update(0.5f));
        Assert.Equal((false, 0), (root.IsTicking, root.deltaTime));
        root.Update(0.5f);

        Assert.Equal(["next tick"], received);
    }

    private void Listen(params OrvDefineDisMsgEnum[] kinds)
    {
        foreach (OrvDefineDisMsgEnum kind in kinds)
            views.AddDisposeHandle(kind, Receive);
    }

    private void Receive(OrvDefineDisMsgEnum kind, IOrvMsgBase msg) => received.Add(((Message)msg).Text);

    private void Send(OrvDefineDisMsgEnum kind, string text) => root.Orv2Qor.Collect(new Message(kind, text));

    /// <summary>
    /// Messages of one kind share entity number 0 and allow overwriting, yet the tests above expect
    /// each of them to arrive.
    /// </summary>
    private sealed record Message(OrvDefineDisMsgEnum Kind, string Text) : IOrvMsgBase
    {
        public OrvDefineDisMsgEnum GetDisposeType() => Kind;
        public bool EnableOverwirte() => true;
        public int GetEntityUID() => 0;

        public void SetEntityUID(int uid)
        {
        }
    }
}
