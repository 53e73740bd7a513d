/*
 * Runs one Lua script against the level class and compares a single joined string, so the group
 * count, the nearest group and the level's name are proved together.
 */
namespace Client.Tests;

public class LevelScriptTests : ScreenTest
{
    /// <summary>The level is the one that players get.</summary>
    [Fact]
    public void ScriptsReadALevel()
    {
        Startup.BeginScreens("EN");

        Assert.Equal("3 1 lv01", Run(
            """
            local level = Orvane.Level.OrvLevelData()
            assert(level:LoadLevelData("level/ch01", "lv01"))
            return table.concat({ level:GetGroupCount(1, ""), level:GetNearestGroup(1, { x = 20, y = 0, z = 20 }, ""), level.mLevelName }, " ")
            """));
    }
}
