/*
 * Checks how scenes replace one another, by loading small JSON files through Game.Scenes and
 * running frames. A load is merely requested by the call and carried out in the frames after it,
 * so the tests look at the scene both before and after Frames. The JSON names the components at
 * the end of the class by their type, and these write into the shared list of calls what they see
 * or go through.
 */
namespace Engine.Tests;

public class SceneTests : ContentTest
{
    private static readonly List<string> calls = [];

    public SceneTests() => calls.Clear();

    [Fact]
    public void ANewSceneLoadsAfterTheOldOneIsDestroyed()
    {
        Content(
            ("scenes/city.json", """{"children": [{"name": "house", "components": [{"type": "Resident"}]}, {"name": "kept", "persistent": true}]}"""),
            ("scenes/field.json", """{"children": [{"name": "tent", "components": [{"type": "Resident"}]}]}"""));
        Game.Scenes.Load("city");
        Frames();
        SceneLoad load = Game.Scenes.Load("field");
        // Load has returned, but the old scene must stand until the next frame.
        Assert.NotNull(SceneObject.Find("house"));
        Frames();

        Assert.True(load.IsDone);
        Assert.Equal(["house made", "house gone", "tent made"], calls);
        Assert.Equal("field", Game.Scenes.Current);
        // The persistent object outlives the scene that it came with.
        Assert.NotNull(SceneObject.Find("kept"));

        // City is no longer loaded, so unloading it must not touch the tent of the current scene.
        Game.Scenes.Unload("city");
        Frames();
        Assert.NotNull(SceneObject.Find("tent"));
        Game.Scenes.Unload("field");
        Frames();
        Assert.Null(SceneObject.Find("tent"));
    }

    /// <summary>
    /// The seeker comes first in the file, yet its child and its later sibling must already exist
    /// when its OnCreate runs. "#later" refers to the object with that id, and the field has to be
    /// filled by then too.
    /// </summary>
    [Fact]
    public void ComponentsFindTheWholeSceneWhenTheyAreCreated()
    {
        Content(("scenes/city.json", """
            {"children": [{"components": [{"type": "Seeker", "later": "#later"}], "children": [{"name": "below"}]}, {"name": "later", "id": "later"}]}
            """));
        Game.Scenes.Load("city");
        Frames();

        Assert.Equal(["below found", "later found", "later meant"], calls);
    }

    [Fact]
    public void TheOldSceneStaysDuringAnAsyncLoad()
    {
        // The two units refer to each other, so loading has to cope with a cycle instead of
        // following it forever.
        Content(
            ("scenes/old.json", """{"children": [{"name": "old"}]}"""),
            ("scenes/new.json", """{"children": [{"name": "new", "components": [{"type": "Seeker", "later": "units/a"}]}]}"""),
            ("units/a.json", """{"components": [{"type": "Seeker", "later": "units/b"}]}""" + Padding),
            ("units/b.json", """{"components": [{"type": "Seeker", "later": "units/a"}]}""" + Padding));
        Game.Scenes.Load("old");
        Frames();
        SceneLoad load = Game.Scenes.LoadAsync("new");

        Frames(2);
        // After two frames the load must be past half but unfinished, with the old scene in place;
        // the third frame completes the change.
        Assert.Equal((false, true), (load.IsDone, load.Progress is > 0.5f and < 1));
        Assert.NotNull(SceneObject.Find("old"));
        Frames();
        Assert.True(load.IsDone);
        Assert.NotNull(SceneObject.Find("new"));
    }

    [Fact]
    public void AMissingSceneLeavesTheCurrentOne()
    {
        Content(("scenes/city.json", """{"children": [{"name": "house"}]}"""));
        Game.Scenes.Load("city");
        Frames();

        SceneLoad load = Game.Scenes.LoadAsync("towm");
        Frames();

        // IsDone says that the load has ended, not that it succeeded. The failure shows in the
        // logged problem.
        Assert.True(load.IsDone);
        Assert.NotNull(SceneObject.Find("house"));
        Assert.Equal(["There is no scene \"towm\"."], TakeProblems());
    }

    /// <summary>
    /// Three frames give three entries, one load per frame. If Load ran at once, or a frame went on
    /// until no load was waiting, the list would be longer.
    /// </summary>
    [Fact]
    public void ASceneThatLoadsItselfLetsFramesGoOn()
    {
        Content(("scenes/ring.json", """{"children": [{"components": [{"type": "Repeater"}]}]}"""));
        Game.Scenes.Load("ring");
        Frames(3);

        Assert.Equal(["ring", "ring", "ring"], calls);
    }

    private sealed class Repeater : Component
    {
        protected override void OnCreate()
        {
            calls.Add(Game.Scenes.Current);
            // Caps the chain, so that an engine that never leaves the frame fails the comparison
            // instead of hanging the test run.
            if (calls.Count < 100)
                Game.Scenes.Load("ring");
        }
    }

    private sealed class Resident : Component
    {
        protected override void OnCreate() => calls.Add($"{Name} made");
        protected override void OnDestroyed() => calls.Add($"{Name} gone");
    }

    private sealed class Seeker : Component
    {
        public SceneObject? Later;

        protected override void OnCreate()
        {
            if (SceneObject.Find("below") is not null)
                calls.Add("below found");
            // Without an object named "later" there is nothing to compare, and the method ends
            // here.
            if (SceneObject.Find("later") is { } found)
                calls.Add("later found");
            else
                return;
            // Holds when the reference from the JSON leads to the very object in the scene, not to
            // a copy.
            if (found == Later)
                calls.Add("later meant");
        }
    }
}
