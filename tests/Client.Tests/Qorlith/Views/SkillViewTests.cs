/*
 * Drives skill views through the messages that the battle sends and checks what is drawn, heard
 * and pooled. A test adds a skill, sends it an OrvSKillMsg addressed by its index, lets frames
 * pass and removes it again. Bullets also need a unit, whose attack clip lets them go, and Fly,
 * which tells the views that the battle is moving. Pools are shared within a test, so several
 * tests reuse a view to see whether its former life left anything behind.
 */
namespace Client.Tests;

public class SkillViewTests : ViewTest
{
    private static Span<Particle> Marks => Skills.BoomResidualEmitter!.Get<ParticleEmitter>()!.Particles;

    /// <summary>
    /// Addresses the message to the skill just added, whose index is the count less one. The
    /// shooter is a unit's index, and -1 binds the bullet to none.
    /// </summary>
    private static QorBullteSkillIns Shoot(int shooter = 0)
    {
        var view = (QorBullteSkillIns)AddSkill("bullet")!;
        Send(new OrvSKillMsg { mUID = Skills.SkillCount - 1, Pos = Vector3.Up, Dir = Vector3.Right, Speed = 100, BindUnitID = shooter });
        return view;
    }

    /// <summary>
    /// Sends the attack and flies until the unit's first slot is empty, which is when its clip has
    /// fired. With no bullet bound the loop ends at once.
    /// </summary>
    private static void Fire(QorUnit unit)
    {
        Send(State(advanced: OrvUnitAnimState.SUAS_ATTACK));
        while (unit.BindBullteSkillInses[0] is not null)
            Fly();
    }

    /// <summary>Frames in which the battle goes on.</summary>
    private static void Fly(float seconds = Delta)
    {
        for (int i = 0; i < Maths.Round(seconds / Delta); i++)
        {
            // Repeats the current count, so no skill is added or removed, but the views learn that
            // the battle has moved on. With plain Frames a bullet hangs where it is.
            Skills.DisposeCreateSkillMsg(OrvDefineDisMsgEnum.SDDM_CREATE_SKILL_MSG, new OrvCreateSkillMsg { SkillCount = Skills.SkillCount });
            Frames();
        }
    }

    [Fact]
    public void TheNameChoosesTheViewAndMissingOnesKeepTheirPositions()
    {
        // A name that begins with "none" gets an empty view even though it also ends in "_bullet",
        // while "missing_bullet" gets null. The effect "flash" exists, but has no skill view and
        // so gives null as well.
        string[] assets = ["none_bullet", "missing", "bullet", "flash", "missing_bullet", "rocket", "shell"];
        IQorSkillInterface?[] views = [.. assets.Select(static asset => AddSkill(asset))];
        Assert.Equal(
            ["QorNoneSkillIns", null, "QorBullteSkillIns", null, null, "QorSkillIns", "QorSkillIns"], views.Select(static view => view?.GetType().Name));

        // Both indices refer to the list before the removal. Of 0 to 6, the entries 0, 1, 3, 4 and
        // 6 remain and close up, nulls included.
        RemoveSkills(2, 5);

        Assert.Equal([views[0], null, null, null, views[6]], Enumerable.Range(0, Skills.SkillCount).Select(Skills.GetSkill));
    }

    [Fact]
    public void ABulletWaitsBelowTheGroundUntilItsShootersClipFires()
    {
        QorUnit unit = AddUnit();
        // A unit has two slots, so the third bullet stays unbound. That is why it is still at -100
        // and has no streak after the clip has fired.
        QorBullteSkillIns first = Shoot(), second = Shoot(), third = Shoot();
        Assert.Equal([first, second], unit.BindBullteSkillInses);

        Fire(unit);
        Fly();
        Vector3 before = first.Bullet!.Pos;
        Fly();

        AssertNear(new(0.06f, 1, 1.5f), before, 0.07f);
        AssertNear(new(0.06f, 0, 0), first.Bullet.Pos - before, 0.0001f);
        Assert.Equal((-100, null), (third.Bullet!.Pos.Y, third.TrailObj));
        Particle drawn = Skills.BulletEmitter!.PSystem!.Particles[0];
        Assert.Equal((first.Bullet.Pos, new Vector3(90, 0, -90), new Vector3(0.1f, 0.5f, 1)), (drawn.Position, drawn.Rotation, drawn.Size));
    }

    [Fact]
    public void AStreakGrowsAlongTheBulletsPathAndFadesAfterTheHit()
    {
        QorUnit unit = AddUnit();
        QorBullteSkillIns shot = Shoot();
        Seconds(2);
        Fire(unit);
        Fly();
        Widget streak = shot.TrailObj!.Image;
        // The streak grows behind the bullet, so its far end may not pass it by more than
        // rounding.
        Assert.InRange(FarEnd().X, 0, shot.Bullet!.Pos.X + 0.001f);
        Fly(2);
        AssertNear(new(streak.Width, 1, 1.5f), FarEnd(), 0.07f);
        Assert.InRange(streak.Width / shot.Bullet.Pos.X, 0.6f, 0.65f);
        // A battle that stands still has no more hits to tell of.
        Frames(2);
        (Vector3 hanging, float width) = (shot.Bullet.Pos, streak.Width);
        Seconds(1);
        Assert.Equal((hanging, width), (shot.Bullet.Pos, streak.Width));
        // The hit shows at the tip, one unit ahead of the bullet's centre along its direction.
        Vector3 tip = shot.Bullet.Pos + Vector3.Right;

        RemoveSkills(0);
        Seconds(0.5f);
        // Half the alpha is left half a second after the hit, so the fade takes one second. At 1.1
        // seconds the streak is scaled to zero.
        Assert.Equal(0.5f, streak.Color.A, 0.01f);
        AssertNear(tip, Assert.Single(Skills.ButtleBeatenEmitter!.Get<ParticleEmitter>()!.Particles.ToArray()).Position);
        Assert.Equal(0, Skills.BulletEmitter!.PSystem!.Count);
        Seconds(0.6f);
        Assert.Equal(Vector3.Zero, streak.Owner.LocalScale);

        // The right edge at half the height, in world space.
        Vector3 FarEnd() => streak.Owner.ToWorldPoint(new(streak.Width, streak.Height / 2, 0));
    }

    [Fact]
    public void AReusedBulletIsNotFiredByItsFormerShooter()
    {
        QorUnit former = AddUnit();
        QorBullteSkillIns unfired = Shoot();
        RemoveSkills(0);
        Seconds(1.2f);

        // The wait above lets the unfired bullet return to its pool, and getting the same view
        // back proves it. Its former shooter must have let go of it by then, or that unit's next
        // shot would fire a bullet that is no longer its own.
        Assert.Same(unfired, Shoot(shooter: -1));

        Assert.All(former.BindBullteSkillInses, Assert.Null);
    }

    [Fact]
    public void AnEffectShowsWithItsFirstMessageLingersAndIsWholeInItsNextLife()
    {
        // The 0.5 seconds are added to the effect's own delay: it is still out 1.4 seconds after
        // the removal and pooled at 1.6.
        var view = (QorSkillIns)AddSkill("rocket", subjoinTime: 0.5f)!;
        SceneObject body = view.SkillAsset!.Owner.FindChild("body")!;
        ParticleEmitter smoke = view.Owner.GetInChildren<ParticleEmitter>(includeInactive: true)!;
        Assert.False(view.Owner.Active);
        Send(new OrvSKillMsg { Pos = new(1, 2, 3), Dir = Vector3.Right });
        Assert.Equal((true, new Vector3(1, 2, 3)), (body.ActiveInScene, view.Owner.Position));

        RemoveSkills(0);
        Seconds(1.4f);
        Assert.Equal(["step", "boom"], Device.Sounds.Values.Select(static sound => sound.Sound.Name));
        // While the effect lingers its body is hidden and its emitters stop, so what was already
        // emitted can fade. The next life has to undo all three.
        Assert.Equal((false, false, false, false), (body.Active, smoke.Loops, view.trail!.Emits, IsPooled(view.Owner)));
        Seconds(0.2f);
        Assert.True(IsPooled(view.Owner));

        Assert.Same(view, AddSkill("rocket"));
        Assert.Equal((true, true, true), (body.Active, smoke.Loops, view.trail.Emits));
    }

    [Theory]
    [InlineData(10, 5, 4)]
    [InlineData(10, 10, 0.5f)]
    [InlineData(0, 0, 0.5f)]
    public void AShellFliesAParabola(float range, float x, float height)
    {
        var view = (QorSkillIns)AddSkill("shell", subjoinTime: 5)!;
        var msg = new OrvSKillMsg { Pos = Vector3.Up, Dir = Vector3.Right, TargetPos = new(range, 0, 0) };
        // The same message is sent twice, first at x 0 and then with just X moved, so the view
        // sees a shell under way. Its height comes from the share of the range covered, not from
        // the message's Y of 1. A range of zero counts as arrived and gives 0.5, like 10 of 10.
        Send(msg);
        msg.Pos.X = x;
        Send(msg);
        Frames();
        AssertNear(new(x, height, 0), view.Owner.Position);

        // It has no delay of its own, so the skill's doesn't count.
        RemoveSkills(0);
        Assert.True(IsPooled(view.Owner));
    }

    [Theory]
    [InlineData(QorSkillIns.NormalOffsetMode.NOM_Bottom, 1)]
    [InlineData(QorSkillIns.NormalOffsetMode.NOM_Middle, 2)]
    [InlineData(QorSkillIns.NormalOffsetMode.NOM_TOP, 3)]
    public void ABuffSitsAtAShareOfItsUnitsHeight(QorSkillIns.NormalOffsetMode mode, float height)
    {
        var view = (QorSkillIns)AddSkill("rocket")!;
        (view.EnableNormalOffset, view.NOffMode, view.NormalOffset) = (true, mode, Vector3.Up);
        // Y holds the unit's height here, not a position. Of 2 the modes take nothing, half or all
        // and add the offset of 1, which gives 1, 2 and 3.
        Send(new OrvSKillMsg { Pos = new(5, 2, 0) });
        Frames();

        AssertNear(new(5, height, 0), view.Owner.Position);
    }

    [Theory]
    [InlineData(false, 5, 2.83f)]
    [InlineData(true, 0, 2)]
    public void AStrikeWarnsWaitsFliesAndExplodes(bool isBomb, float halfwayX, float halfwayY)
    {
        var view = (QorSkillIns)AddSkill("strike", subjoinTime: 0.49f)!;
        view.Get<QorMissileController>()!.BombEffect = isBomb;
        // The battle repeats its messages, so ten of them may launch just one missile. The size is
        // a radius, hence a marker 6 wide for a size of 3.
        for (int i = 0; i < 10; i++)
            Send(new OrvSKillMsg { Pos = new(20, 0, 0), Dir = Vector3.Right, size = 3 });
        SceneObject missile = view.Owner.FindChild("missile(Clone)")!, marker = view.Owner.FindChild("range/marker")!;
        Assert.Equal((1, 6, new Color(1, 0, 0)), (Made("missile"), marker.WorldScale.X, marker.Get<MeshRenderer>()!.SharedMaterial!.Color));

        Seconds(1);
        // Halfway through its flight a missile comes in on a slant, 5 units to the side, while a
        // bomb is straight above the target.
        AssertNear(new(20 + halfwayX, halfwayY, 0), missile.Position);
        Assert.NotNull(Eye.Get<ShakeUtil>());
        Seconds(0.55f);

        Assert.Equal((true, false), (view.Owner.FindChild("blast(Clone)")!.Active, marker.Active));
        AssertNear(new(20, 0.1f, 0), Assert.Single(Marks.ToArray()).Position);
    }

    [Fact]
    public void AStrikeThatEndsLateDoesNotTakeItsMissileOutOfAnotherFlight()
    {
        AddSkill("strike");
        Send(new OrvSKillMsg { Dir = Vector3.Right });
        Seconds(2.5f);
        var second = (QorSkillIns)AddSkill("strike")!;
        Send(new OrvSKillMsg { mUID = 1, Dir = Vector3.Right });

        // The first strike's missile is back in the pool after 2.5 seconds and flies again for the
        // second, as the single instance made shows. Ending the first strike must not pool it a
        // second time.
        RemoveSkills(0);

        Assert.Equal(1, Made("missile"));
        Assert.True(second.Owner.FindChild("missile(Clone)")!.Active);
    }

    [Fact]
    public void AnEffectReturnsToItsPoolInEveryLife()
    {
        for (int life = 0; life < 3; life++)
        {
            SceneObject effect = ResourceLibrary.instance.GetEffectInstanceFromPool("flash")!;
            // No skill drives this effect, so it is started by hand. Three lives are needed
            // because a first one can't show whether the timer and the emitter start afresh.
            effect.Get<QorSkillAsset>()!.Particle!.Active();
            Frames(2);
            Assert.Equal(1, effect.Get<ParticleEmitter>()!.Count);
            Seconds(0.4f);
            Assert.True(IsPooled(effect));
        }
    }
}
