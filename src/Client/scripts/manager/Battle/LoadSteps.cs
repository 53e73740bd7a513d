/// <summary>What becomes of a step of a battle's loading that fails: it waits for the download, or the battle is given up.</summary>
internal static class LoadSteps
{
    public static bool IsDownloading => AssetBundleManager.Instance is { ischecking: true };

    /// <param name="run">False when it misses an asset.</param>
    /// <param name="giveUp">Gets the reason when there is no use in trying again.</param>
    /// <returns>Whether the step is done.</returns>
    public static bool Try(int step, Func<bool> run, Action<string> giveUp)
    {
        try
        {
            if (run())
                return true;
            if (!IsDownloading)
                giveUp($"step {step} misses an asset");
        }
        catch (Exception failure)
        {
            // Whatever a damaged level makes a step throw, it would throw again in every frame.
            giveUp(failure is InvalidDataException ? failure.Message : failure.ToString());
        }
        return false;
    }

    /// <summary>Fills a unit's pool.</summary>
    /// <returns>False when there is no such unit.</returns>
    public static bool CacheUnit(string model, int count)
    {
        bool isThere = ResourceLibrary.instance.CacheLevelObject(model, count);
        if (!isThere)
            ReportMissing($"unit \"{model}\"");
        return isThere;
    }

    /// <summary>Names an asset that a step can't do without. While content is being downloaded, it may still come.</summary>
    public static void ReportMissing(string asset)
    {
        if (!IsDownloading)
            DebugUtils.LogWarning($"The content has no {asset}.");
    }

    /// <summary>Tells log and player, who then returns to the city.</summary>
    public static void ReportFailure(int battleId, string reason)
    {
        DebugUtils.LogError($"The battle {battleId} can't be loaded: {reason}");
        GUIMgr.Instance.MessageBox(TextManager.Instance.GetText(nameof(Text.Battle_LoadFailed)), ReturnToCity, null, null, null);

        static void ReturnToCity() => Main.Instance.ChangeGameState(GameStateMain.Instance, "", null);
    }
}
