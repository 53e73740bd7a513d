/*
 * Checks that the sample game's skills have views and that its effects behave over their lifetime.
 * The constructor sets up the pool and skill managers first, because effects are taken from the
 * pool and given back through its Instance. One test starts from the asset names in the tables,
 * the other from the effect files in the content folder.
 */
using ContentTool.Tables;

namespace Client.Tests;

/// <summary>The sample game's own effects and labels.</summary>
public class BattleEffectContentTests : ClientTest
{
    public BattleEffectContentTests()
    {
        new SceneObject("pools").Add<QorObjPoolMgr>();
        new SceneObject("skills").Add<QorSkillMgr>();
    }

    private static IEnumerable<string> Names(string folder) =>
        Directory.GetFiles(Path.Combine(Game.Folders.Content, folder), "*.json").Select(static file => Path.GetFileNameWithoutExtension(file));

    [Fact]
    public void EverySkillOfTheTablesHasAView()
    {
        OrvTableMgr tables = SampleTables.Load();
        IEnumerable<string?> assets = tables.GetTable<OrvSkillWeaponData>()!.Data.Values.Select(static row => row._wBulletPrefab)
            .Concat(tables.GetTable<OrvSkillExplodeData>()!.Data.Values.Select(static row => row._wExplodePrefab))
            .Concat(tables.GetTable<OrvSkillBuffData>()!.Data.Values.Select(static row => row._wPrefabName));

        Assert.All(assets.Except(["none"]), static asset => Assert.NotNull(ResourceLibrary.instance.GetEffectPrefab(asset!)?.Get<QorSkillIns>()));
    }

    /// <summary>A burst after the emitter's duration never comes, and an effect that is pooled too soon pops out of sight.</summary>
    [Fact]
    public void EveryEmitterEmitsAndLingeringEffectsHaveFadedWhenTheyGo()
    {
        foreach (string name in Names("effect"))
        {
            SceneObject effect = ResourceLibrary.instance.GetEffectInstanceFromPool(name)!;
            List<ParticleEmitter> emitters = effect.GetAll<ParticleEmitter>().FindAll(static emitter => emitter.Emits);
            // Starts with the emitters that should emit and loses one as soon as it holds a
            // particle. Looking after every frame catches a short burst that would be gone by the
            // twentieth.
            var silent = new HashSet<ParticleEmitter>(emitters);
            for (int frame = 0; frame < 20; frame++)
            {
                Frames();
                silent.RemoveWhere(static emitter => emitter.Count > 0);
            }
            Assert.Empty(silent.Select(static emitter => emitter.Owner.Path));
            if (effect.Get<QorSkillIns>() is { DelayDestroy: > 0 } view)
            {
                view.RemoveDestroy();
                // Stops one frame short of the delay at 30 frames a second: a delay of 1.5 gives
                // 45 - 1 = 44 frames. Up to two particles per emitter may still be left then.
                Frames((int)(view.DelayDestroy * 30) - 1);
                Assert.Empty(emitters.Where(static emitter => emitter.Count > 2).Select(static emitter => emitter.Owner.Path));
            }
            QorObjPoolMgr.Instance.RealDestroy(effect);
        }
    }
}
