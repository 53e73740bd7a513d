/*
 * Opens four menus with scripts, a countdown and the audio manager, lets them settle, and then
 * measures that further frames allocate no managed memory. Step stands for one frame of the
 * client: the game, the controller and a step of the script collector.
 */
namespace Client.Tests;

/// <summary>The player looks at open menus, and nothing happens.</summary>
public class SteadyFrameTests : MenuTest
{
    [Fact]
    public void OpenMenusAllocateNothing()
    {
        string[] names = ["MainCityUI", "ResBar", "Bank", "Waiting"];
        foreach (string name in names)
            Menu(name, "Update = function() count = (count or 0) + 1 end, LateUpdate = function() end", children: """{ "name": "title", "components": [{ "type": "Label", "text": "title" }, { "type": "UISound" }] }""");
        GUIMgr menus = Begin();
        foreach (string name in names)
            menus.CreateMenu(name, name == "Waiting");
        menus.Add<CountDown>().Add("build", (int)GameTime.GetSecTime() + 100, null);
        menus.Add<AudioManager>();
        // The first rounds may allocate while code is compiled and lists grow, so they are left
        // out of the measurement.
        for (int i = 0; i < 100; i++)
            Step();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 20; i++)
            Step();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Four menus times 120 steps (100 to settle, 20 measured) make 480, which proves that the
        // scripts really ran in each step.
        Assert.Equal(480.0, Scripts.Run("return count")[0]);
    }

    private static void Step()
    {
        Game.Frame(1 / 30f);
        Controller.instance.UpdateControl();
        Scripts.CollectStep();
    }
}
