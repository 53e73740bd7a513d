/// <summary>Says which classes the game's scripts may use, and where they find them.</summary>
public static class LuaBinder
{
    public static void Bind(ScriptState state)
    {
        state.Expose("", typeof(Main), typeof(GUIMgr), typeof(TextManager), typeof(GameSetting), typeof(GameVersion), typeof(GameEnviroment));
    }
}
