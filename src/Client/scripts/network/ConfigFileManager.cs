using ProtoMsg;

/// <summary>
/// Gets the list of login servers. It is downloaded at each login and cached; when the download is late or unusable, the cache
/// serves, or failing that the list that came with the content.
/// </summary>
public class ConfigFileManager
{
    /// <summary>Seconds after which local data is used, and after which the download is given up.</summary>
    public static float CHECK_WAIT_TIME = 10, CHECK_TIMEOUT = 20;

    private static ConfigFileManager? s_pInstance;

    public ConfigData m_ConfigData = new();

    private WebRequest? m_wRequest;

    /// <summary>Seconds since the check began; null when none is timed.</summary>
    private float? m_fTime;

    private bool m_bUseLocal;

    public static ConfigFileManager instance => s_pInstance ??= new ConfigFileManager();

    private static string ListName => GameEnviroment.NETWORK_ENV switch
    {
        GameEnviroment.EEnviroment.eDist => "loginlist_dist",
        GameEnviroment.EEnviroment.eRelease => "loginlist_release",
        _ => "loginlist_dev",
    };

    private static string CacheFile => $"{PlatformUtils.SAVE_PATH}/{ListName}.bin";

    private static string ListAddress => BrennkitManager.instance.platform
        is AccType.AccType_adr_official or AccType.AccType_adr_official_branch or AccType.AccType_ios_official
        ? BuildSettings.LoginList.Replace("loginlist", "loginlist_new")
        : BuildSettings.LoginList;

    /// <summary>A download that an earlier check left running serves this one.</summary>
    public void StartCheckConf()
    {
        m_wRequest ??= WebRequest.Get(ListAddress);
        (m_fTime, m_bUseLocal) = (0, false);
    }

    public void Update()
    {
        m_fTime += GameTime.realDeltaTime;
        if (m_fTime is null || m_fTime < CHECK_WAIT_TIME)
            return;
        m_bUseLocal = true;
        if (m_fTime < CHECK_TIMEOUT)
        {
            if (m_wRequest is not { IsDone: true })
                return;
            if (m_wRequest.Error is null)
                Adopt(ConfigData.FromXml(m_wRequest.Bytes, m_wRequest.Url));
        }
        FinishCheckConf(forceFinish: true);
        m_fTime = null;
    }

    /// <returns>Why the download failed; null when it hasn't, or doesn't matter any more.</returns>
    public string? CheckConfError() => m_bUseLocal ? null : m_wRequest?.Error;

    public bool CheckConfEnd() => m_bUseLocal || m_wRequest is { IsDone: true };

    /// <returns>Whether there is a list now.</returns>
    public bool ParseConfData(bool forceLocal)
    {
        m_ConfigData = new ConfigData();
        return forceLocal || m_bUseLocal ? UseLocal() : UseDownload();
    }

    public void FinishCheckConf(bool forceFinish)
    {
        if (m_bUseLocal && !forceFinish)
            return;
        m_wRequest?.Dispose();
        m_wRequest = null;
    }

    /// <param name="index">-1 for any.</param>
    public ServerData GetRandomServerData(int index) =>
        m_ConfigData.mListLoginServer[index == -1 ? GameRandom.Range(0, m_ConfigData.mListLoginServer.Count) : index];

    /// <returns>Null also for the list of a host that the player has left: it would get the login.</returns>
    private static ConfigData? ReadCache()
    {
        try
        {
            ConfigData? cached = SaveFile.Read(CacheFile) is { } text ? ConfigData.FromJson(text) : null;
            return cached is { Address: var address } && (address.Length == 0 || ContentOrigin.IsTrusted(address)) ? cached : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The cached login list can't be read: {failure.Message}");
            return null;
        }
    }

    private bool UseDownload()
    {
        if (m_wRequest is null)
            return false;
        if (m_wRequest.Bytes.Length > 0)
            return Adopt(ConfigData.FromXml(m_wRequest.Bytes, m_wRequest.Url));
        DebugUtils.Log("Config File is invalid!");
        return false;
    }

    private bool UseLocal()
    {
        if (ReadCache() is { } cached)
        {
            m_ConfigData = cached;
            return true;
        }
        if (Game.Content.Load<TextAsset>(ListName) is { } builtIn && Adopt(ConfigData.FromXml(builtIn.Bytes)))
            return true;
        Log.Error("invalid client package!");
        return false;
    }

    /// <summary>Only a good list replaces the cache.</summary>
    private bool Adopt(ConfigData? list)
    {
        if (list is null)
            return false;
        m_ConfigData = list;
        try
        {
            string text = list.ToJson();
            if (text != ReadCache()?.ToJson())
                SaveFile.Write(CacheFile, text);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The login list can't be cached: {failure.Message}");
        }
        return true;
    }
}
