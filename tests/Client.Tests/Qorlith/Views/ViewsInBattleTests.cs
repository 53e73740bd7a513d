/*
 * Plays whole battles with the real client and checks what the views show in them. The tests start
 * the client, enter a battle and let it run, while AfterFrame gathers what they judge afterwards:
 * how many bullets were visible and where paratroopers were on the screen.
 */
namespace Client.Tests;

/// <summary>The sample's clips and weapons must fit each other, and only a real battle shows whether they do.</summary>
public class ViewsInBattleTests : BattleTest
{
    /// <summary>
    /// Maps each bullet in flight to whether it was above the ground when last looked at. The last
    /// value counts: when the bullet is destroyed, it decides between seen and unseen.
    /// </summary>
    private readonly Dictionary<QorBullteSkillIns, bool> flying = [];
    private readonly List<Vector3> landings = [];
    private int seen, unseen;

    [Theory]
    [InlineData("valley/fight")]
    [InlineData("camp/fight")]
    public void NearlyEveryBulletLeavesAMuzzle(string battle)
    {
        StartClient();
        Enter(battle);

        Fight(seconds: 40);

        // The division is one of integers: with 105 seen, at most 9 may be unseen. The minimum of
        // 100 keeps a battle with hardly any shots from passing.
        Assert.True(seen > 100 && unseen < seen / 10, $"{seen} bullets were seen, {unseen} were not.");
    }

    [Theory]
    [InlineData("valley/fight", "effect/shell", "effect/heal", "effect/barrage_missile", "effect/buff_burn", "effect/buff_slow")]
    [InlineData("camp/fight", "effect/boom_mine", "obj/units/u_enemy_tank")]
    public void WhatArmiesSkillsAndEventsWillShowIsLoadedBeforeTheFight(string battle, params string[] pools)
    {
        StartClient();
        Enter(battle);

        // A pool that doesn't exist yields null, and null >= 3 is false, so it fails like one that
        // is too small. No fight has run yet, so the instances come from loading.
        Assert.All(pools, static pool => Assert.True(QorObjPoolMgr.Instance.GetPool(pool)?.CacheCount >= 3));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    public void ParatroopersComeDownInSightOfANarrowWindow(int idleSeconds)
    {
        Device.Width = 960;
        StartClient();
        Enter("camp/fight");

        // Counts in frames, 30 to a second: 12 seconds are 360 steps, and 0 goes straight into the
        // fight.
        Step(idleSeconds * 30);
        Fight(seconds: 30);

        // Needed because Assert.All passes on an empty list.
        Assert.NotEmpty(landings);
        Assert.All(landings, static seen => Assert.True(seen is { X: > 0.03f and < 0.97f, Y: > 0.2f and < 1 }, $"{seen}"));
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    [InlineData(2, true, true)]
    public void ProjectedShadowsReplacePaintedOnesAsTheQualityRises(int quality, bool ofUnits, bool ofBuildings)
    {
        StartClient();
        GameSetting.instance.option.mQualityLevel = quality;
        Enter();
        Fight(seconds: 3);

        SceneObject views = QorUnitMgr.Instance.Owner;
        QorUnit soldier = views.GetAll<QorUnit>().First(static view => view.unitType == (int)OrvUnitType.SUT_SOLDIER);
        QorBuild building = QorUnitMgr.Instance.mSuccessGroupUnits[0].Owner.GetInChildren<QorBuild>(includeInactive: true)!;
        // Painted and projected shadows exclude each other, hence the negations: at quality 1 the
        // unit's painted shadow is off while the building's is still on.
        Assert.Equal((!ofUnits, !ofBuildings), (soldier.ShadowPanel!.Active, building.ShadowPlane!.Active));
        // It is on only in frames in which a caster has reported.
        Assert.Equal(ofUnits, Host.Entity!.ProjShadow!.Get<Projector>()!.IsActive);
    }

    protected override void AfterFrame()
    {
        if (QorSkillMgr.Existing is not { } skills)
            return;
        // Adds a position for every frame of a landing, not one per soldier, so the whole way down
        // has to stay in view. Viewport coordinates run from 0 to 1 across the window.
        landings.AddRange(QorUnitMgr.Instance.Owner.GetAll<QorUnit>().Where(static view => view.LandingInfo.Enabled)
            .Select(static view => Camera.Main!.ToViewport(view.Owner.Position)));
        foreach (QorBullteSkillIns shot in Enumerable.Range(0, skills.SkillCount).Select(skills.GetSkill).OfType<QorBullteSkillIns>())
            flying[shot] = shot.Bullet!.Pos.Y > 0;
        // Copied to an array first, because the loop removes entries from the dictionary that the
        // query reads.
        foreach ((QorBullteSkillIns shot, bool wasSeen) in flying.Where(static entry => entry.Key._isDestroy).ToArray())
        {
            flying.Remove(shot);
            (wasSeen ? ref seen : ref unseen)++;
        }
    }
}
