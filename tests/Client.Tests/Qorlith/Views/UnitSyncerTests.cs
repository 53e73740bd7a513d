/*
 * Checks how a unit's view follows the battle's messages: position, aim, clips, sounds, hits and
 * death. A message carries a basic state and an advanced one; the advanced clip plays over the
 * basic one, which returns when it ends. Send delivers one message, and Hold keeps a state up for
 * a time, as a running battle does. Clip moments are checked by looking shortly before and after
 * them, so the times in a test add up from its first message.
 */
using static Orvane.OrvUnitAnimState;

namespace Client.Tests;

public class UnitSyncerTests : ViewTest
{
    /// <summary>
    /// The names of the sounds that are playing now, or an empty text in silence.
    /// </summary>
    private string Heard => string.Join(' ', Device.Sounds.Values.Select(static sound => sound.Sound.Name));

    private static OrvUnitMsg Hit(float hurt, int mode = 1, OrvHitType type = OrvHitType.SHT_POINT)
    {
        OrvUnitMsg msg = State();
        msg.HitMode = mode;
        // The point's Y of 9 is not where the hit shows; the effect appears at the unit's own hit
        // height of 1.
        msg.HitInfos.Add(new() { Hurt = hurt, SpecialParam = 120, HitType = type, HitPoint = new(2, 9, 3), HitDir = Vector3.Right });
        return msg;
    }

    private static float Health(QorUnit unit) => unit.HUD!.Owner.FindChild("hud frame/hp slider")!.Get<ProgressBar>()!.Value;

    /// <summary>
    /// An effect that has finished is inactive or back in the pool and doesn't count.
    /// </summary>
    private static IEnumerable<SceneObject> Flashes(QorUnit unit) => unit.Owner.Children.Where(static child => child is { Name: "flash(Clone)", Active: true });

    [Theory]
    [InlineData(Soldier, 4, 6, 7)]
    [InlineData(Turret, 0, 0, 0)]
    public void SoldiersGoHalfTheWayInEachFrameAndBuildingsStand(int row, params int[] steps)
    {
        QorUnit unit = AddUnit(row);
        OrvUnitMsg msg = State();
        msg.Pos = new(8, 0, 0);
        Send(msg);

        // Each frame covers half of what is left to x 8: 0 to 4, then 6, then 7. The turret
        // ignores the position but still takes over the health.
        foreach (int x in steps)
        {
            Frames();
            Assert.Equal(x, unit.Owner.Position.X);
        }
        Assert.Equal((50, 100), (unit.UnitAttr.HP, unit.UnitAttr.MaxHP));
    }

    [Theory]
    [InlineData(1, -90)]
    [InlineData(-1, 90)]
    public void TheChestTurnsToTheTarget(float x, float angle)
    {
        QorUnit unit = AddUnit();
        OrvUnitMsg msg = State();
        msg.TargetDir = new(x, 0, 0);

        Hold(msg, 0.2f);

        Assert.Equal(angle, unit.TargetAngle, 0.01f);
        AssertNear(new(x, 1, 0), unit.WPPOS[0]);
    }

    [Fact]
    public void TheRunClipKeepsStepWithTheUnit()
    {
        QorUnit unit = AddUnit();
        OrvUnitMsg msg = State(SUAS_RUN);
        msg.Speed = 3;

        Hold(msg, 0.2f);

        // At a message speed of 3 the clip runs at one and a half times its normal pace, so that
        // the feet don't slide.
        Assert.Equal(1.5f, unit.Anim!.State("run")!.Speed);
    }

    [Fact]
    public void AnAttackFiresAndSoundsAtItsMomentsThenTheBasicStateReturns()
    {
        QorUnit unit = AddUnit();
        Send(State(advanced: SUAS_ATTACK));

        // Counted from the attack, nothing has happened by 0.27 seconds, the muzzle has flashed by
        // 0.4, the shot is heard and the flash gone by 0.9, and the unit idles by 1.2.
        Hold(State(), 0.27f);
        Assert.Empty(Flashes(unit));
        Hold(State(), 0.13f);
        AssertNear(new(0, 1, 1), Assert.Single(Flashes(unit)).Position);
        Assert.Equal("", Heard);
        Hold(State(), 0.5f);
        Assert.Equal(("attack_loop", "shot"), (unit.BakeObj!.CurAnimName, Heard));
        Assert.Empty(Flashes(unit));

        Hold(State(), 0.3f);
        // Idle is silent, and ends the sound before it.
        Assert.Equal(("idle", ""), (unit.BakeObj.CurAnimName, Heard));
    }

    [Fact]
    public void AnAttackThatIsCutOffStillFires()
    {
        QorUnit unit = AddUnit();
        Send(State(advanced: SUAS_ATTACK));
        Frames();

        // Comes a frame after the first attack, long before its muzzle moment. Replacing the clip
        // has to fire the pending shot, or its bullet would stay bound to the unit.
        Send(State(advanced: SUAS_ATTACK));

        Assert.Single(Flashes(unit));
    }

    [Fact]
    public void AShotWaitsUntilTheUnitHasArrivedAndOnlyDeathDoesNot()
    {
        QorUnit unit = AddUnit();
        Send(State(SUAS_BORN));
        Send(State(SUAS_BORN, SUAS_ATTACK));
        // The attack was sent at the start but waits for the birth clip, which is still playing at
        // 0.9 seconds and has given way by 1.2.
        Hold(State(SUAS_BORN), 0.9f);
        Assert.Equal("born", unit.BakeObj!.CurAnimName);
        Hold(State(SUAS_BORN), 0.3f);
        Assert.Equal("attack_loop", unit.BakeObj.CurAnimName);
        Hold(State(SUAS_BORN), 1.2f);
        // The basic state is still SUAS_BORN when the attack has ended, yet the birth must not
        // play twice.
        Assert.False(unit.Anim!.State("born")!.Enabled);

        QorUnit unlucky = AddUnit();
        OrvUnitMsg msg = State(SUAS_BORN);
        // Addresses the second unit. Its death cuts the birth short at once.
        msg.mUID = 1;
        Send(msg);
        msg.AdvancedAnimState = (int)SUAS_DEAD;
        Send(msg);
        Assert.Equal("die01", unlucky.BakeObj!.CurAnimName);
    }

    [Fact]
    public void ASoundTextWithThreePartsIsAnError()
    {
        AddUnit().PlaySfx("shot;1;2");
        Frames();

        Assert.Contains("wrong sfx config : unit : soldier(Clone)sfxCfg:shot;1;2", Assert.Single(TakeProblems()));
        Assert.Equal("", Heard);
    }

    [Theory]
    [InlineData(0.5f, 0.08f)]
    [InlineData(2.5f, 0.05f)]
    [InlineData(4, 0.18f)]
    public void ABlastThrowsASoldierWithinTheSquaredLimits(float push, float step)
    {
        QorUnit unit = AddUnit();
        OrvUnitMsg msg = State(advanced: SUAS_DEAD_FLY);
        msg.Dir = new(push, 7, 0);
        Send(msg);
        // Neither this run state nor the removal may stop the throw or change its clip.
        Send(State(SUAS_RUN));
        RemoveUnits(0);

        Frames(2);

        // Two frames give two steps. The step doesn't simply grow with the push, since 2.5 moves
        // the unit less than 0.5 does, and the Y of 7 lifts nothing.
        AssertNear(new(2 * step, 0, 0), unit.Owner.Position, 0.001f);
        Assert.Equal("die02", unit.BakeObj!.CurAnimName);
    }

    [Theory]
    [InlineData(Soldier, "die01")]
    [InlineData(Turret, "die")]
    public void ABaseFallsOnlyOnCommand(int row, string clip)
    {
        QorUnit unit = AddUnit(row, "BaseEnemy");
        Send(State(SUAS_DEAD, SUAS_DEAD));
        RemoveUnits(0);
        // A common soldier would have sunk by now, but a base stands idle through its death and
        // removal. An unknown command doesn't fell it either.
        Seconds(4);
        unit.Syncer.Command("other");
        Assert.Equal("idle", unit.BakeObj!.CurAnimName);

        unit.Syncer.Command("dead");

        Assert.Equal(clip, unit.BakeObj.CurAnimName);
    }

    [Fact]
    public void ATurretFinishesItsShotBeforeItIdles()
    {
        QorUnit turret = AddUnit(Turret);
        Frames(2);
        OrvUnitMsg launch = State();
        // A turret fires on the launch entry, within Send, and needs no attack state.
        launch.SkillLuanchInfos.Add(0);
        Send(launch);
        Assert.Single(Flashes(turret));

        Hold(State(), 0.5f);
        Assert.Equal(0.5f, turret.Anim!.State("attack_loop")!.Time, 0.05f);
        Hold(State(), 1);
        // 1.5 seconds have passed since the launch. The attack clip took one of them, so idle is
        // half a second in.
        Assert.Equal(0.5f, turret.Anim.State("idle")!.Time, 0.1f);
    }

    [Fact]
    public void ALandingTakesItsTimeThenHandsTheViewBack()
    {
        QorUnit unit = AddUnit();
        Send(State(SUAS_LANDING));
        AssertNear(new(0, 6, -4), unit.Owner.Position);
        SceneObject parachute = unit.Owner.FindChild("parachute(Clone)")!;

        Hold(State(SUAS_RUN), 1 + Delta);
        // Halfway in time the unit is halfway along Z but still at 4.24 of 6, so it drops slowly
        // at first and faster towards the ground.
        AssertNear(new(0, 4.24f, -2), unit.Owner.Position);
        Hold(State(SUAS_RUN), 1.3f);
        // On the ground a second landing clip plays before the run state counts, and the parachute
        // stays until it ends.
        Assert.Equal((Vector3.Zero, true), (unit.Owner.Position, unit.Anim!.State("landing02")!.Enabled));
        Assert.False(IsPooled(parachute));
        Hold(State(SUAS_RUN), 0.4f);
        Assert.Equal((true, "run"), (IsPooled(parachute), unit.BakeObj!.CurAnimName));
    }

    [Fact]
    public void ASoldierKilledInTheAirBeginsItsNextLifeOnTheGround()
    {
        QorUnit unit = AddUnit();
        Hold(State(SUAS_LANDING), 0.5f);
        RemoveUnits(0);
        // Long enough for the dead soldier to reach the pool, so that the next unit gets the same
        // view.
        Seconds(3.2f);

        Assert.Same(unit, AddUnit());
        Frames(2);

        Assert.Equal(Vector3.Zero, unit.Owner.Position);
        Assert.Null(unit.Owner.FindChild("parachute(Clone)"));
    }

    [Fact]
    public void HitsShowOnTheLabelAndReuseOneEffect()
    {
        QorUnit unit = AddUnit();
        // A hit without damage brings up the label, at 50 of 100, but no effect.
        Send(Hit(hurt: 0));
        Assert.Equal((true, 0.5f), (unit.HUD!.Owner.Active, Health(unit)));
        Assert.Empty(Flashes(unit));

        for (int i = 0; i < 3; i++)
        {
            Seconds(0.5f);
            Send(Hit(hurt: 5));
            SceneObject effect = Assert.Single(Flashes(unit));
            AssertNear(new(2, 1, 3), effect.Position);
            // The effect faces back along the hit's direction.
            AssertNear(-Vector3.Right, effect.Forward);
        }
        // One for the muzzle, one for the hits.
        Assert.Equal(2, Made("flash"));
    }

    [Fact]
    public void AMinesLabelFillsWhileItIsTriggered()
    {
        QorUnit mine = AddUnit(Mine);
        Assert.Equal(0, Health(mine));

        Send(Hit(hurt: 30, mode: 2, OrvHitType.SHT_SPECIALMINE));
        // The label shows 30 of 120, the hit's damage over its special parameter, and not the
        // mine's health.
        Assert.Equal(0.25f, Health(mine));
        Seconds(0.8f);
        Assert.False(mine.HUD!.Owner.Active);
    }

    [Fact]
    public void TheDialKeepsItsFirstDurationAndGoesAfterIt()
    {
        QorUnit unit = AddUnit();
        OrvUnitMsg msg = State(SUAS_CELLECTION);
        (msg.StateTime, msg.StateDuration) = (0.1f, 1);
        Hold(msg, 0.5f);
        (msg.StateTime, msg.StateDuration) = (0.7f, 9);
        Send(msg);
        // The new duration of 9 is ignored: 0.7 of the first duration of 1 fills the dial to 0.7.
        // Another 0.6 seconds take it past 1, and it goes.
        Assert.Equal(("UnitCD_soldier(Clone)", 0.7f), (unit.StateEffect!.Name, unit.StateEffect.StateEffect!.FillAmount));

        Seconds(0.6f);

        Assert.False(unit.StateEffect.Owner.Active);
    }

    [Fact]
    public void AFlinchEndsWithItsClipAndCanComeAgain()
    {
        QorUnit unit = AddUnit();
        ClipState hurt = unit.Anim!.State("hurt")!;
        // The second round fails if the first leaves the clip additive or enabled.
        for (int i = 0; i < 2; i++)
        {
            unit.BakeObj!.Blend("hurt", 1);
            Seconds(0.5f);
            Assert.Equal((true, MixMode.Additive), (hurt.Enabled, hurt.Mode));
            Seconds(0.7f);
            Assert.Equal((false, MixMode.Blend), (hurt.Enabled, hurt.Mode));
        }

        unit.BakeObj!.Blend("hurt", 1);
        Send(State(advanced: SUAS_HURT));
        // Here the hurt clip is the one that the unit is playing, so a flinch on top must not turn
        // it additive.
        unit.BakeObj.Blend("hurt", 1);
        Assert.Equal((true, MixMode.Blend), (hurt.Enabled, hurt.Mode));
    }

    [Fact]
    public void AFadeToTheRunningClipChangesNothingAndAReplacedClipTellsItsCallback()
    {
        QorBakeObject driver = AddUnit().BakeObj!;
        var told = new List<float>();
        driver.Play("run", true, progress => Note(progress));
        // The clip is already running, so this call changes nothing and its callback is not told:
        // a 99 would show up in the count.
        driver.Play("run", true, _ => Note(99));
        Seconds(1.5f);

        Assert.False(driver.Play("missing", true)!.isValid);
        Frames();

        // 1.5 seconds at 30 frames each make 45 calls, and the replacement adds a last one with
        // -1. Progress goes on past 1 because the clip loops.
        Assert.Equal(46, told.Count);
        Assert.Equal(1.45f, told[^2], 0.05f);
        Assert.Equal((-1, ""), (told[^1], driver.CurAnimName));

        bool Note(float progress)
        {
            // Returning false lets the calls go on.
            told.Add(progress);
            return false;
        }
    }
}
