/*
 * Checks what a SceneEntity does to the global RenderSettings, to its own children and to the
 * camera below it. Scenes are written as JSON, and Bring loads and instantiates them. The tests
 * then switch the object's Active or call LoadPrefabs again, and read the outcome from the shared
 * settings or the child list.
 */
namespace Client.Tests;

public class SceneEntityTests : ClientTest
{
    /// <summary>
    /// Has no braces of its own, because it is spliced into a component after its type. The first
    /// test expects the 0.5 under "fogDesity" to arrive in FogDensity, so that spelling has to
    /// stay.
    /// </summary>
    private const string Look = """
        "enableFog": true, "fogColor": "#ff0000", "fogMode": "exponential", "fogDesity": 0.5, "ambientLight": "#00ff00", "ambientMode": "flat",
        "lightmapMode": 1
        """;

    private static SceneObject Bring(string scene) => Game.Content.Load<SceneObject>(scene)!.Instantiate();

    [Fact]
    public void ASceneBringsItsLookAndTakesItAway()
    {
        Content(("level.json", $$"""{ "name": "level", "components": [{ "type": "SceneEntity", {{Look}} }] }"""));
        // Look names no fog start, so the scene brings 20. The odd 7 set beforehand shows that the
        // earlier value comes back, not some default.
        RenderSettings.FogStart = 7;
        SceneObject level = Bring("level");
        Assert.Equal(
            (true, Color.FromBytes(255, 0, 0), FogMode.Exponential, 0.5f, 20f, Color.FromBytes(0, 255, 0), AmbientMode.Flat, 1),
            (RenderSettings.Fog, RenderSettings.FogColor, RenderSettings.FogMode, RenderSettings.FogDensity, RenderSettings.FogStart,
                RenderSettings.AmbientLight, RenderSettings.AmbientMode, RenderSettings.LightMapMode));
        level.Active = false;
        Assert.Equal(
            (false, 7f, AmbientMode.Sky, 0),
            (RenderSettings.Fog, RenderSettings.FogStart, RenderSettings.AmbientMode, RenderSettings.LightMapMode));
    }

    [Fact]
    public void LightMapsComeInPairsAsFarAsThereAreTwo()
    {
        // The object starts inactive so that both lists are filled before activation publishes
        // them.
        SceneEntity level = new SceneObject("level") { Active = false }.Add<SceneEntity>();
        level.lightmapFar = [new Texture(1, 1), new Texture(1, 1), new Texture(1, 1)];
        level.lightmapNear = [new Texture(1, 1)];
        level.Owner.Active = true;
        // Three far maps and one near map make three entries, and only the first has a direction.
        Assert.Equal([true, false, false], RenderSettings.LightMaps.Select(static map => map.Direction is not null));
        level.Owner.Active = false;
        Assert.Empty(RenderSettings.LightMaps);
    }

    [Fact]
    public void ModelsComeOnceAndTheirPartsAreFound()
    {
        Content(
            ("land.json", """{ "name": "land", "active": false, "position": [5, 0, 0], "children": [{ "name": "gate" }] }"""),
            ("tower.json", """{ "name": "tower", "children": [{ "name": "flag" }] }"""),
            ("level.json", """{ "name": "level", "components": [{ "type": "SceneEntity", "combinePrefab": "land", "prefabs": ["tower", "land"] }] }"""));
        // While this root object exists, the level has land as its only child and no flag. The
        // tower is expected after it is destroyed and LoadPrefabs has run.
        var elsewhere = new SceneObject("tower");
        SceneEntity level = Bring("level").Get<SceneEntity>()!;
        SceneObject land = Assert.Single(level.Owner.Children);
        Assert.Equal(("land", true, Vector3.Zero), (land.Name, land.Active, land.LocalPosition));
        Assert.NotNull(level.FindChild("gate"));
        Assert.Null(level.FindChild("flag"));

        elsewhere.Destroy();
        Frames();
        level.LoadPrefabs();
        level.LoadPrefabs();
        // Land is named by combinePrefab and by prefabs, and LoadPrefabs ran twice, yet each model
        // is there once.
        Assert.Equal(["land", "tower"], level.Owner.Children.Where(static child => child.Name != "ShadowMap").Select(static child => child.Name));
        Assert.NotNull(level.FindChild("gate"));
    }

    [Theory]
    [InlineData("", false, 1.1f)]
    [InlineData(""", { "type": "QorPostEffect" }""", true, 1.05f)]
    public void TheScenesCameraGetsAnEffectOrTheAirsColour(string effect, bool isColoured, float brightness)
    {
        // A camera without an effect keeps its blue and the level's effect has brightness 1.1. One
        // with its own effect takes the fog's red, and the brightness is 1.05.
        Content(
            WidgetShaders[1],
            ("level.json", $$"""
                { "name": "level", "components": [{ "type": "SceneEntity", {{Look}} }],
                  "children": [{ "name": "eye", "components": [{ "type": "Camera", "background": "#0000ff" }{{effect}}] }] }
                """));
        SceneEntity level = Bring("level").Get<SceneEntity>()!;
        Camera eye = level.Owner.GetInChildren<Camera>()!;
        Assert.Equal(isColoured ? Color.FromBytes(255, 0, 0) : Color.FromBytes(0, 0, 255), eye.Background);
        Assert.Equal(brightness, level.PostEffect!.Color_Brightness);
    }
}
