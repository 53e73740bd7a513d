
/*
 * Compares the loaded tables with the models, weapons and sounds that their rows name. xUnit
 * builds a new instance per test, so the constructor starts the client before either check runs.
 * Rows then reads the tables through Main.Instance, which is why that start has to come first.
 */
namespace Client.Tests;

/// <summary>Models and sounds against the table rows that name them.</summary>
public class TroopsContentTests : WholeClientTest
{
    /// <summary>From the rules' shot to its bullet's view: the rest of a tick, and the next.</summary>
    private const float BulletDelay = 0.07f;

    private static readonly string[] interruptingClips = ["attack_loop", "reload", "hurt", "stun", "born", "die01", "die02"];

    public TroopsContentTests() => StartClient();

    [Fact]
    public void EveryUnitHasAModelWhoseInterruptionsEndAndWhoseBulletsAreSeen()
    {
        Assert.All(Rows<OrvUnitData>(), static row =>
        {
            QorUnit unit = ResourceLibrary.instance.GetLevelUnitPrefab(row._unitPrefab!)!.Get<QorUnit>()!;
            Dictionary<string, Clip> clips = unit._modelPrefab!.Get<ClipPlayer>()!.Clips;
            Assert.All(interruptingClips.Where(clips.ContainsKey), name => Assert.Equal(ClipWrap.Once, clips[name].Wrap));
            OrvSkillWeaponData weapon = Rows<OrvSkillWeaponData>().Single(weapon => $"{weapon.id}" == row._unitWeapons);
            // Both sides are moments counted from the start of the attack. The muzzle's share of
            // the clip has to fall after the launch plus BulletDelay, or the clip would fire
            // before a bullet's view is there.
            if (weapon._wBulletPrefab == "bullet" && row._unitSpeed > 0)
                Assert.True(unit.ShowRifleFireTime * clips["attack_loop"].Length > weapon._wLaunchPercent * weapon._wShootCD + BulletDelay);
        });
    }

    [Fact]
    public void EverySoundThatARowNamesIsThereAndHasALimit()
    {
        // The name ends at the first semicolon. Except also drops duplicates, so a name used by
        // several rows must have exactly one row in the count table.
        string[] named =
        [
            .. Rows<OrvUnitSfxData>().SelectMany(static row => Enum.GetValues<OrvUnitAnimState>().Select(row.GetStateSfx))
                .Select(static text => text.Split(';')[0]).Except(["", "NA"]).Order(),
        ];
        Assert.Equal(named, Rows<OrvUnitSfxCountData>().Select(static row => row._UnitSfxFile).Order());
        Assert.All(named, static name => Assert.NotNull(AudioManager.Instance.GetSfx(name)));
    }

    private static IEnumerable<T> Rows<T>() where T : OrvData, IOrvEntityData, new() => Main.Instance!.TableMgr.GetTable<T>()!.Data.Values;
}
