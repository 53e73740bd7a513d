namespace Orvane;

/// <summary>
/// The library's flags. Scripts read and change them at run time, so readers must not cache them. Not a static class, because
/// scripts may also call it as a constructor.
/// </summary>
public class Constants
{
    public static bool ENABLE_FAKE_DATA = false;
    public static bool ENABLE_CHEAT = true;
    public static int Frame_Limitation = 30;
    public static bool LOG_ENABLE = true;
    public static bool LOG_NETWORK_ENABLE = true;
    public static bool USE_LUA_BUNDLE = false;
    public static bool SHOW_UNIT_HUD = true;
    public static bool USE_LOCAL_LEVEL_DATA = false;

    /// <summary>Keys of a level's battle-line points: the first side's end, the other's, and the first fire line.</summary>
    public static int BATTLELINE_START_ID = 0;
    public static int BATTLELINE_END_ID = 100;
    public static int BATTLELINE_INIT_ID = 999;
}
