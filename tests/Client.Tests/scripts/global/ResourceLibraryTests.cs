/*
 * Checks how ResourceLibrary turns short names into paths, kinds of content, pools and cached
 * screens. Each test first lays out its files with Content, then asks the library for them by
 * name. Pools need a QorObjPoolMgr in the scene, so the tests that use them add one beforehand.
 */
using System.Text;

namespace Client.Tests;

public class ResourceLibraryTests : ClientTest
{
    private static ResourceLibrary Library => ResourceLibrary.instance;

    /// <summary>
    /// Gives the path and the JSON of an object named after the last part of its id. Its child has
    /// the id "model", which a component can refer to as "#model".
    /// </summary>
    private static (string, string) Thing(string id, string part = "") =>
        ($"{id}.json", $$"""{ "name": "{{Path.GetFileName(id)}}", "components": [{{part}}], "children": [{ "name": "model", "id": "model" }] }""");

    [Fact]
    public void EachKindHasItsFolder()
    {
        Content(
            ("level/ch1/dat/first.xml", "<level/>"), ("level/ch1/scene/grid.bytes", "grid"), Thing("level/ch1/scene/desert"),
            ("level/animator/flag.json", """{ "type": "AnimatorController" }"""), ("slgpvp/report.bytes", "report"),
            Thing("maincity/city"), ("maincity/animation/wave.clip", "x"), ("worldterrain/info.json", """{ "type": "WorldBlockInfo" }"""),
            ("sound/sfx/common/win.ogg", "s"), ("sound/music/home.ogg", "s"), Thing("sound/music/picture"));
        Assert.Equal("<level/>", Library.GetLevelData("ch1", "first")!.Text);
        // The end is compared, which leaves room for bytes ahead of the text.
        Assert.EndsWith("grid", Encoding.UTF8.GetString(Library.GetLevelSceneAstarData("ch1", "grid")!));
        Assert.EndsWith("report", Encoding.UTF8.GetString(Library.GetSLGPVPReportBytes("report")!));
        Assert.NotNull(Library.GetLevelAnimatorControllerInstance("flag"));
        Assert.NotNull(Library.GetWorldTerrainAsset<WorldBlockInfo>("info"));
        Assert.Equal("desert", Library.GetLevelSceneInstanse("ch1", "desert")!.Name);
        Assert.Null(Library.GetMainCityInstance("city")!.Parent);
        Assert.NotNull(Library.GetCommonSound("win"));
        Assert.NotNull(Library.GetMusic("home"));

        // Nothing is another kind than was asked for, and a missing one is none.
        Assert.Null(Library.GetMusic("picture"));
        // The file is there, but as a clip, and a prefab was asked for.
        Assert.Null(Library.GetMainCityPrefab("animation/wave"));
        Assert.Null(Library.GetLevelSceneAstarData("ch1", "none"));
        Assert.Null(Library.GetConstructionInstance("none"));
        Assert.Null(Library.GetUnitInstance4UI("none"));
    }

    [Fact]
    public void AUnitsPoolBringsItsEffects()
    {
        // Two of the named effects have files and "none" has not, so the unit must load although
        // one effect is missing.
        Content(
            Thing("obj/units/tank", """{ "type": "QorUnit", "_modelPrefab": "#model", "Eff_BornEffectName": "born", "RifleFireName": "fire", "Eff_DeadEffectName": "none" }"""),
            Thing("effect/born"), Thing("effect/fire"));
        QorObjPoolMgr pools = new SceneObject("pools").Add<QorObjPoolMgr>();

        Assert.True(Library.CacheLevelObject("tank", 2));
        // The pool exists already, so this succeeds without enlarging it: the count below is still
        // 2, not 9. The effects get pools of 3, whatever number is asked for the unit.
        Assert.True(Library.CacheLevelObject("tank", 9));
        Assert.False(Library.CacheLevelObject("none", 2));
        Assert.Equal((2, 3, 3), (pools.GetPool("obj/units/tank")!.CacheCount, pools.GetPool("effect/born")!.CacheCount, pools.GetPool("effect/fire")!.CacheCount));
        Assert.False(pools.IsContainPool("effect/none"));
        Assert.Null(Library.GetLevelUnitInstanceFromPool("none", 0));
        // A unit that isn't found has no effect names either, and the bare folder must not become
        // a pool.
        Assert.False(pools.IsContainPool("effect/"));
        Assert.Null(Library.GetEffectInstanceFromPool(""));
        Assert.True(Library.GetEffectInstanceFromPool("born")!.Active);
        // What menus show is the model that _modelPrefab points to, not the unit around it, hence
        // the child's name.
        Assert.StartsWith("model", Library.GetUnitInstance4UI("tank")!.Name);
    }

    [Fact]
    public void UnitLabelsBearTheirTemplatesNames()
    {
        Content(Thing("prefabs/hud/health"));
        new SceneObject("pools").Add<QorObjPoolMgr>();
        Assert.Equal("health", Library.GetUnitHudInstanceFromPool("health")!.Name);
        // The second label is taken while the first is still in use, and its name must be just as
        // plain, without any suffix.
        Assert.Equal("health", Library.GetUnitHudInstanceFromPool("health")!.Name);
        Assert.Equal("health", ResourceLibrary.GetUnitHudInstance("health")!.Name);
    }

    [Fact]
    public void ScreensCanBeKeptAtHand()
    {
        Content(Thing("prefabs/menus/bank"));
        ResourceLibrary.CacheUIPrefab("menus/bank");
        // There is no such file yet. The failure must not be remembered, since the same name is
        // found below once the file has been added.
        ResourceLibrary.CacheUIPrefab("menus/none");
        SceneObject kept = ResourceLibrary.GetUIPrefab("menus/bank")!;
        Content(Thing("prefabs/menus/none"));
        Assert.Same(kept, ResourceLibrary.GetUIPrefab("menus/bank"));
        Assert.NotNull(ResourceLibrary.GetUIInstance("menus/none"));
        // Until this call the kept object is handed out again; afterwards the screen is no longer
        // the same object.
        ResourceLibrary.ClearCacheUIPrefab("");
        Assert.NotSame(kept, ResourceLibrary.GetUIPrefab("menus/bank"));
    }

    [Fact]
    public void OnlyTheClientsOwnFilesAreTold()
    {
        Content(("dat/a.txt", "a"));
        string outside = Path.Combine(Folder, "secret");
        // The file really exists, so the refusal below comes from where it lies and not from its
        // absence.
        File.WriteAllText(outside, "");
        Assert.True(ResourceLibrary.IsExistFile(Game.Folders.Content + "/dat/a.txt"));
        Assert.False(ResourceLibrary.IsExistFile(outside));
        // The path begins with the content folder but climbs out of it, so comparing the beginning
        // alone wouldn't be enough.
        Assert.False(ResourceLibrary.IsExistFile(Game.Folders.Content + "/../secret"));
    }
}
