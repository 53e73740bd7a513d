/*
 * Checks how levels are loaded from content files and where the pieces of a level come from. One
 * test loads a small level at once or in steps, inspects the scene and the links, then asks for a
 * level that doesn't exist. The other gives each possible folder its own file and sees which one
 * each getter picks.
 */
using Orvane.Level;

namespace Client.Tests;

public sealed class LevelManagerTests : ClientTest
{
    /// <summary>
    /// Element 1 links to 2 and 3, but 3 isn't global, which the test of the links relies on.
    /// </summary>
    private const string Level = """
        { "components": [{ "type": "XLevelData", "levelSceneName": "field", "pathesData": [{ "uniqueId": 6 }], "elementsData": [
          { "uniqueId": 1, "elementType": "Defense", "isGlobal": true, "linkedElementsUID": [2, 3] },
          { "uniqueId": 2, "elementType": "Unit", "isGlobal": true },
          { "uniqueId": 3, "elementType": "Unit" }] }] }
        """;

    private static XLevelManager Levels => XLevelManager.instance;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALevelLoadsWithItsSceneAndItsGlobalElementsLinked(bool inSteps)
    {
        Content(("level/c1/one.json", Level), ("level/c1/scene/field.json", """{ "children": [] }"""));
        Levels.LoadLevel("c1", "one", false, inSteps);
        Assert.Equal(inSteps, Levels.GetElementRoot() is null);
        // With `inSteps`, `LoadLevel` leaves the element root unmade, and steps 1 to 5 must follow
        // in order. Otherwise the loop doesn't run.
        for (int step = 1; inSteps && step <= 5; step++)
            Levels.LoadLevelInStep(step);

        Assert.Equal(["Groups", "Elements", "field"], SceneObject.Find("XRoot")!.Children.Select(static child => child.Name));
        // The link to element 3 keeps its place as null, since only global elements are there
        // after loading.
        Assert.Equal([Levels.GetElementByUID(2)!, null], Levels.GetElementByUID(1)!.LinkedChildren);
        Assert.Same(Levels.GetElementRoot(), Levels.GetElementByUID(2)!.Owner.Parent);
        Assert.Equal(6, Levels.GetPathByUID(6)!.uniqueId);

        // Asking for a missing level still clears away the one before it.
        Levels.LoadLevel("c1", "missing", false, inSteps);
        Assert.Empty(Game.SceneGraph.Roots);
        Assert.Equal((true, null, null), (Levels.InRuntime, Levels.GetElementByUID(1), Levels.GetPathByUID(6)));
    }

    [Fact]
    public void EachKindOfPieceComesFromItsFolder()
    {
        // In the order of the calls below, as the results are compared by position. Each file
        // carries its own path as its tag, which shows where a piece came from.
        string[] ids = ["level/c1/camera/x", "level/c1/objects/x", "obj/defense/x", "obj/x", "level/x", "levels/team/x", "levels/waves/x"];
        Content([.. ids.Select(static id => (id + ".json", $$"""{ "tag": "{{id}}", "children": [] }"""))]);
        // The getters aren't told the level, so "c1" has to be set here first.
        Levels.CheckLevelIsReady("c1", "");
        Vector3 at = new(1, 2, 3);
        Quaternion turn = Quaternion.Identity;

        SceneObject?[] made =
        [
            XResourceManager.GetLevelCameraInstance("x", at, turn),
            XResourceManager.GetLevelSimpleObjectInstance("x", at, turn),
            XResourceManager.GetLevelObjectInstance("x", XLevelDefine.ElementType.Defense, at, turn),
            XResourceManager.GetLevelObjectInstance("x", XLevelDefine.ElementType.Unit, at, turn),
            XResourceManager.GetEffectInstance("x", at, turn),
            XResourceManager.GetTeamInstance("x", at, turn),
            XResourceManager.GetMonsterGroupInstance("x", at, turn),
        ];

        Assert.Equal(ids.Select(id => (id, at)), made.Select(static piece => (piece!.Tag, piece.Position)));
        Assert.Null(XResourceManager.GetFadeTexture());
    }
}
