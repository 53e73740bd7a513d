/*
 * Tests view helpers that work over several frames or depend on the menu around them: delayed
 * appearance, the release of unused assets, the tutorial trigger and saved layouts. Each test
 * begins the game, builds small scene objects in code or a menu from JSON, and runs frames between
 * its steps, because the components do their work there. Most checks look at the state both before
 * and after a wait.
 */
namespace Client.Tests;

public class ViewToolTests : MenuTest
{
    [Fact]
    public void ThingsAppearOneAfterAnother()
    {
        Begin();
        SceneObject[] objects = [.. Enumerable.Range(0, 3).Select(static i => new SceneObject($"{i}"))];
        var row = new SceneObject("row") { Active = false };
        // The intervals add up along the list: the second object has none of its own, yet waits
        // for the first, so both appear after 0.5 seconds and the third 1 second later.
        row.Add<DelayActive>().targetList = [new() { target = objects[0], interval = 0.5f }, new() { target = objects[1] }, new() { target = objects[2], interval = 1 }];
        string Seen() => string.Concat(objects.Select(static sceneObject => sceneObject.Active ? "x" : "-"));

        row.Active = true;
        Frames();
        Assert.Equal("---", Seen());
        // Sixteen more frames outlast the first 0.5 seconds but not the 1.5 seconds that the third
        // object needs.
        Frames(16);
        Assert.Equal("xx-", Seen());
        // Switching the row off and on hides all three at once and starts the waiting from the
        // beginning.
        row.Active = false;
        row.Active = true;
        Assert.Equal("---", Seen());
        Frames(16);
        Assert.Equal("xx-", Seen());
        Frames(30);
        Assert.Equal("xxx", Seen());
    }

    [Fact]
    public void UnusedAssetsAreReleasedOnce()
    {
        Begin();
        ResourceUnload unloader = new SceneObject("unload").Add<ResourceUnload>();
        Assert.Same(unloader, ResourceUnload.instance);
        unloader.ReleaseUnusedResource();
        Frames();
        // This request comes while the one before may still be running; a few frames must be
        // enough to finish both.
        unloader.ReleaseUnusedResource();
        Assert.False(unloader.IsDone());
        Frames(4);
        Assert.True(unloader.IsDone());

        unloader.ReleaseUnusedResource();
        // An inactive owner must not leave the request pending for ever, or whoever waits for
        // IsDone would hang.
        unloader.Owner.Active = false;
        Assert.True(unloader.IsDone());
        unloader.Owner.DestroyNow();
        Assert.Null(ResourceUnload.instance);
    }

    [Fact]
    public void AnOpenedMenuCanTriggerTheTutorial()
    {
        Menu("Bank", children: """{ "name": "hint", "components": [{ "type": "TutorialTrigger" }] }""");
        GUIMgr menus = Begin();
        // This trigger belongs to no menu, so it must neither fail nor add a name to the list.
        new SceneObject("alone").Add<TutorialTrigger>();
        List<string> triggered = [];
        // The menu is first opened while nobody listens. That opening must do no harm, and must
        // not be reported later to the listener that comes after it.
        menus.CreateMenu("Bank", false);
        Frames();
        menus.CloseMenu("Bank");
        menus.onTutorialTriggered += triggered.Add;
        menus.CreateMenu("Bank", false);
        Frames();
        Assert.Equal(["Bank"], triggered);
    }

    [Fact]
    public void ALayoutKeepsSetsOfPlaces()
    {
        Begin();
        var layout = new SceneObject("layout");
        SceneObject parent = layout;
        foreach (string name in new[] { "UI", "Container" })
        {
            var next = new SceneObject(name);
            next.SetParent(parent, false);
            parent = next;
        }
        // Each place has its own number as x, so grid 16 lies at 16 and a restored position can be
        // told from the default 0.
        for (int i = 1; i <= 16; i++)
            new SceneObject($"Grid ({i})") { LocalPosition = new(i, 0, 0) }.SetParent(parent, false);
        // The component is added when UI/Container and its sixteen grids are already there.
        Mainland mainland = layout.Add<Mainland>();
        SceneObject last = parent.FindChild("Grid (16)")!;

        mainland.SavePositionList(12);
        last.LocalPosition = default;
        mainland.Load(12);
        Assert.Equal(16, last.LocalPosition.X);
        // The test has saved nothing under 0, and loading it must not bring back what was saved
        // under 12.
        mainland.Load(0);
        Assert.Equal(0, last.LocalPosition.X);
    }
}
