using System.Globalization;

/// <summary>What the client keeps of its player on this machine: the account, the options, and what scripts and tutorial save.</summary>
public partial class GameSetting
{
    public static int DefaultQualityLevel = 0;

    private static readonly string[] SaveFileNames = ["/player.bin", "/options.bin", "/battle.bin", "/guide.bin"];

    private static GameSetting? s_instance;

    /// <summary>Called after the options were saved, so that their users can read them again.</summary>
    public NoticeSaveOptionsCallBake? NoticeSaveOptions;

    private readonly bool[] mHasRecord = new bool[(int)ESavingType.eCount];

    /// <summary>Files that exist but couldn't be opened. What they hold may be sound, so nothing is written over them.</summary>
    private readonly HashSet<ESavingType> unreadable = [];

    private readonly Dictionary<string, string> mSavingData = [];
    private OptionData mOptionData = new();
    private bool isLoaded;

    public static GameSetting instance => s_instance ??= new GameSetting();

    public OptionData option
    {
        get => mOptionData;
        set => mOptionData = value;
    }

    /// <summary>False when the last record couldn't be written, as on a full disk: the next start won't know it.</summary>
    public bool IsSaved { get; private set; } = true;

    /// <summary>Whether the record was on the disk when the client started.</summary>
    public bool HasRecord(ESavingType type) => type is >= 0 and < ESavingType.eCount && mHasRecord[(int)type];

    /// <returns>Empty when there is none.</returns>
    public string GetSavingData(ESavingType type) => mSavingData.GetValueOrDefault(SaveFileNames[(int)type], "");

    public void SetSavingData(ESavingType type, string data, bool saveDisk)
    {
        mSavingData[SaveFileNames[(int)type]] = data;
        if (saveDisk)
            WriteFile(type);
    }

    /// <summary>Reads everything that was saved.</summary>
    /// <returns>Whether the options had to be written: at the first start, and after an update of the program.</returns>
    public bool Init()
    {
        LoadAll();
        bool isNew = !ReadOptions() || !IsThisVersion(mOptionData.mExeVersion);
        if (isNew)
        {
            mOptionData.mExeVersion = GameVersion.EXE;
            mOptionData.mResVersion = GameVersion.RES;
            SaveOption();
        }
        LoadLoginInfo();
        return isNew;
    }

    /// <summary>For what changes an option before the first game state has called <see cref="Init"/>.</summary>
    internal void LoadOptionsOnce()
    {
        if (isLoaded)
            return;
        LoadAll();
        ReadOptions();
    }

    /// <summary>Forgets all that was saved, as if the client had just been installed.</summary>
    public void ResetAllData()
    {
        try
        {
            foreach (string file in SaveFileNames.Select(static name => PlatformUtils.SAVE_PATH + name).Where(File.Exists))
                File.Delete(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error(failure.Message);
        }
        mSavingData.Clear();
        Init();
    }

    /// <summary>Without a server to keep them, the records are written as they are.</summary>
    public void SaveAll()
    {
        if (!Constants.ENABLE_FAKE_DATA)
            return;
        for (ESavingType type = 0; type < ESavingType.eCount; type++)
            WriteFile(type);
    }

    private static bool IsThisVersion(string? stored) =>
        decimal.TryParse(stored, NumberStyles.Number, CultureInfo.InvariantCulture, out decimal was) &&
        decimal.TryParse(GameVersion.EXE, NumberStyles.Number, CultureInfo.InvariantCulture, out decimal now) && was == now;

    private void LoadAll()
    {
        isLoaded = true;
        Array.Clear(mHasRecord);
        unreadable.Clear();
        for (ESavingType type = 0; type < ESavingType.eCount; type++)
            ReadFile(type);
    }

    private void ReadFile(ESavingType type)
    {
        try
        {
            if (SaveFile.Read(PlatformUtils.SAVE_PATH + SaveFileNames[(int)type]) is not { Length: > 0 } text)
                return;
            if (type == ESavingType.ePlayerData && !IsOfThisServer(text))
                return;
            SetSavingData(type, text, saveDisk: false);
            mHasRecord[(int)type] = true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            unreadable.Add(type);
            Log.Error(failure.Message);
        }
    }

    private void WriteFile(ESavingType type)
    {
        if (unreadable.Contains(type))
        {
            IsSaved = false;
            Log.Error($"{SaveFileNames[(int)type]} isn't saved: it couldn't be read at the start, and what it holds would be lost.");
            return;
        }
        try
        {
            // The player's id alone proves the account.
            bool isPrivate = type == ESavingType.ePlayerData;
            SaveFile.Write(PlatformUtils.SAVE_PATH + SaveFileNames[(int)type], GetSavingData(type), isPrivate);
            IsSaved = true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            IsSaved = false;
            Log.Error($"{SaveFileNames[(int)type]} can't be saved: {failure.Message}");
        }
    }
}
