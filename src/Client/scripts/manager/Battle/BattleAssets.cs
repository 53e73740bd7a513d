using Orvane.Level;

/// <summary>What a row of the battle table names: the level's files and the music.</summary>
internal static class BattleAssets
{
    private const float MusicFadeSeconds = 0.2f;

    private static OrvTableMgr Tables => Main.Instance.TableMgr;

    /// <exception cref="InvalidDataException">The tables have no such battle.</exception>
    public static (string Chapter, string Level) NamesOf(int battleId)
    {
        OrvBattleData battle = Tables.GetBattleData(battleId) ?? throw new InvalidDataException($"The tables have no battle {battleId}.");
        return (Tables.GetChapterData(battle.chapterId)?.stringId ?? "", battle.sceneData ?? "");
    }

    /// <returns>The level's XML document; null when the battle or its file is missing.</returns>
    public static string? ReadLevel(int battleId) =>
        Tables.GetBattleData(battleId) is { sceneData: { } level } battle && Tables.GetChapterData(battle.chapterId)?.stringId is { } chapter
            ? ResourceLibrary.instance.GetLevelData(chapter, level)?.Text
            : null;

    /// <returns>Null, with a warning, when the file is missing.</returns>
    public static byte[]? ReadGraph(string chapter, XLevelDataXML level)
    {
        byte[]? graph = ResourceLibrary.instance.GetLevelSceneAstarData(chapter, level.AstarFile);
        if (graph is null)
            DebugUtils.LogWarning($"Load AStar data failed! . chapterName:{chapter}astarFile:{level.AstarFile}");
        return graph;
    }

    public static bool PlayMusic(int battleId)
    {
        if (ResourceLibrary.instance.GetMusic(Tables.GetBattleData(battleId)?.bgm ?? "") is not { } music)
            return false;
        AudioManager.Instance.PlayMusic(music, MusicFadeSeconds, true, 1);
        return true;
    }
}
