/*
 * Checks how the unit manager keeps its list of views and what a unit's row, team and tag make of
 * it. Units are added and removed by messages that go by index, so the list has to stay in step
 * with the battle's own, even where a view could not be made. Other tests follow a unit through
 * death, pooling and its next life, or look at what remains when the manager or the message hub is
 * destroyed.
 */
using static Orvane.OrvUnitAnimState;

namespace Client.Tests;

public class UnitManagerTests : ViewTest
{
    [Fact]
    public void ViewsKeepTheirUnitsIndicesWhenOthersGoAlsoBehindOneThatIsMissing()
    {
        // The rows NoRow and Broken give no view and log a problem, but their nulls keep indices 1
        // and 3, so that later units stay at theirs.
        QorUnit?[] views = [.. ((int[])[Soldier, NoRow, Soldier, Broken, Turret, Soldier, Obstacle]).Select(static row => AddUnit(row))];
        Assert.Collection(
            TakeProblems(),
            static line => Assert.Contains("create unit with wrong id", line),
            static line => Assert.Contains("Create Unit have not the 'QorUnit' Component", line));
        var removed = new List<QorUnit>();
        Units.onUnitRemoved = removed.Add;

        // Removes two of seven. The survivors close up to 0, 1, 3, 4 and 6, so the obstacle moves
        // from index 6 to 4 and its uid has to follow.
        RemoveUnits(2, 5);

        Assert.Equal([views[0], null, null, views[4], views[6]], Enumerable.Range(0, Units.UnitCount).Select(Units.GetUnit));
        Assert.Equal([views[2]!, views[5]!], removed);
        Assert.Equal(4, views[6]!.uid);
        Assert.All([Units.GetUnit(-1), Units.GetUnit(5)], Assert.Null);
    }

    [Fact]
    public void FrozenViewsIgnoreEveryMessage()
    {
        QorUnit unit = AddUnit();
        // Set after the first unit was added, so the add, the run and the removal below must all
        // leave that unit as it is.
        Units.IgnoreDisposeMsg = true;

        AddUnit();
        Send(State(SUAS_RUN));
        RemoveUnits(0);

        Assert.Equal((1, false, "idle"), (Units.UnitCount, unit.IsDead, unit.BakeObj!.CurAnimName));
    }

    [Theory]
    [InlineData(21, "", "bar_soldier")]
    [InlineData(2, "", "barRed_soldier")]
    [InlineData(0, "", null)]
    [InlineData(100, "", null)]
    [InlineData(1, "SLGPVP_BIG", null)]
    public void TheTeamChoosesTheLabel(int team, string tag, string? label) => Assert.Equal(label, AddUnit(team: team, tag: tag).HUD?.Name);

    /// <summary>
    /// The tag "SLGPVP" halves soldiers but leaves buildings whole, and "SLGPVP_BIG" halves a
    /// turret too. The height at which hits show shrinks by the same factor.
    /// </summary>
    [Theory]
    [InlineData(Soldier, "SLGPVP", 0.5f)]
    [InlineData(Turret, "SLGPVP", 1)]
    [InlineData(Turret, "SLGPVP_BIG", 0.5f)]
    [InlineData(Soldier, "", 1)]
    public void ArmyBattlesShrinkTheirModelsAndShowHitsLower(int row, string tag, float scale)
    {
        QorUnit unit = AddUnit(row, tag);
        Assert.Equal((scale, scale), (unit.Anim!.Owner.LocalScale.X, unit.SoliderHight));
    }

    [Fact]
    public void TagsMakeBasesAndGuideTargets()
    {
        // The first tag has text on both sides of "BaseUs", so the base marks are searched for
        // within the tag, not compared with the whole of it.
        QorUnit own = AddUnit(Turret, "x_BaseUs_1"), enemy = AddUnit(Turret, "BaseEnemy"), target = AddUnit(tag: "guide");

        Assert.Equal([own], Units.mSuccessGroupUnits);
        Assert.Equal([enemy], Units.mFailedGroupUnits);
        Assert.Equal((true, false), (own.IsLevelImportTarget, target.IsLevelImportTarget));
        Assert.Same(target, Units.GetGuideTargetUnit("guide"));
    }

    [Fact]
    public void ASoldierLiesSinksAndServesAgainWithoutLeavingAnythingBehind()
    {
        QorUnit unit = AddUnit();
        SceneObject model = unit.Anim!.Owner;
        // Counted before the dial appears, to show later that the next life has no leftover
        // children.
        int children = unit.Owner.ChildCount;
        Hold(State(SUAS_CELLECTION), 0.1f);
        SceneObject dial = unit.StateEffect!.Owner, label = unit.HUD!.Owner;
        Send(State(advanced: SUAS_DEAD));
        RemoveUnits(0);
        Assert.True(IsPooled(label));

        // The body lies on the ground for 0.9 seconds, is about one unit down after 2 and is back
        // in the pool after 3.2. The label doesn't wait for this and is pooled with the removal.
        Seconds(0.9f);
        Assert.Equal(0, unit.Owner.Position.Y);
        Seconds(1.1f);
        Assert.InRange(unit.Owner.Position.Y, -1.05f, -0.9f);
        Seconds(1.2f);
        // The dial is destroyed, not pooled with the unit, and the batch no longer lists its mesh.
        Assert.True(IsPooled(unit.Owner) && dial.IsDestroyed);
        Assert.Empty(QorUnitMBMgr.Instance.BatchOf(unit)!.SkinCombiner.Members);

        Assert.Same(unit, AddUnit());
        Assert.Equal((model, children, 1), (unit.Anim.Owner, unit.Owner.ChildCount, Made("Bornsmoke")));
        Assert.Equal((false, "idle", true), (unit.IsDead, unit.BakeObj!.CurAnimName, unit.ShadowPanel!.Active));
        Assert.Equal([unit.SMRenderer!], QorUnitMBMgr.Instance.BatchOf(unit)!.SkinCombiner.Members);
    }

    [Fact]
    public void ARuinStays()
    {
        QorUnit turret = AddUnit(Turret);
        Send(State(SUAS_DEAD));
        RemoveUnits(0);
        Assert.True(turret.Owner.FindChild("Fire(Clone)")!.Active);

        // Far longer than a soldier takes to sink, so a ruin that was on its way down would show
        // it.
        Seconds(5);

        Assert.Equal((Vector3.Zero, true, "die"), (turret.Owner.Position, turret.Owner.Active, turret.BakeObj!.CurAnimName));
    }

    [Fact]
    public void AFreeViewHasNoIndexAndNoLabel()
    {
        // This view is made outside the manager's list, so the count stays zero. A unit type of
        // SUT_NIL gives null, and asking for a fire position the unit lacks gives zero.
        QorUnit unit = Units.CreateUnit4SLG(Soldier, OrvUnitType.SUT_SOLDIER)!;

        Assert.Equal((0, true), (Units.UnitCount, unit.SMRenderer!.IsActive));
        Assert.Null(unit.HUD);
        Assert.Null(Units.CreateUnit4SLG(Soldier, OrvUnitType.SUT_NIL));
        AssertNear(new(0, 1, 1), unit.GetFirePosForBuilding(0));
        Assert.Equal(Vector3.Zero, unit.GetFirePosForBuilding(1));
    }

    [Fact]
    public void LabelsGoWithTheManager()
    {
        UnitHud label = AddUnit().HUD!;

        Units.Owner.Destroy();
        // Lets the destruction take effect before the label is looked at.
        Frames(2);

        Assert.True(label.IsDisposed);
    }

    [Fact]
    public void ANewHubHasNoneOfTheOldHandlers()
    {
        int calls = 0;
        new SceneObject("hub").Add<QorDisDaCenter>();
        OrvDisDaCenter old = QorDisDaCenter.Instance.DisCenter;
        old.AddDisposeHandle(OrvDefineDisMsgEnum.SDDM_UNIT_MSG, (_, _) => calls++);
        var stream = new OrvMsgSteam();
        stream.AddMsg(State());

        // Destroyed at once, because the next hub is made within the same frame. The stream then
        // goes through both centres, so a handler left on the old one or carried over to the new
        // one would be counted.
        QorDisDaCenter.Instance.Owner.DestroyNow();
        new SceneObject("hub").Add<QorDisDaCenter>();
        old.DisposeMsg(stream);
        QorDisDaCenter.Instance.DisCenter.DisposeMsg(stream);

        Assert.Equal(0, calls);
    }
}
