using System.Text;

/// <summary>
/// Gives the texts of the player's language by their keys. The table "TEXT_HEAD" holds the keys, and one for each language
/// the texts in the same order.
/// </summary>
public class TextManager
{
    public const int LANGUAGE_COUNT = 12;
    public const string DefaultLanguage = "EN";

    public static string HEADERNAME = "TEXT_HEAD";

    /// <summary>The languages' tables, in the order of <see cref="LANGUAGE"/>.</summary>
    public static string[] FILENAME = ["CN", "EN", "FR", "SP", "PT", "IT", "GM", "RU", "JP", "KR", "TCN", "FA"];

    /// <summary>Which language players get by their system's; the others get the default one.</summary>
    public static Dictionary<SystemLanguage, LANGUAGE> SysTolocalMap = new()
    {
        [SystemLanguage.Chinese] = LANGUAGE.CN,
        [SystemLanguage.ChineseSimplified] = LANGUAGE.CN,
        [SystemLanguage.English] = LANGUAGE.EN,
        [SystemLanguage.French] = LANGUAGE.FR,
        [SystemLanguage.Spanish] = LANGUAGE.SP,
        [SystemLanguage.Portuguese] = LANGUAGE.PT,
        [SystemLanguage.Italian] = LANGUAGE.IT,
        [SystemLanguage.German] = LANGUAGE.GM,
        [SystemLanguage.Russian] = LANGUAGE.RU,
        [SystemLanguage.Japanese] = LANGUAGE.JP,
        [SystemLanguage.Korean] = LANGUAGE.KR,
        [SystemLanguage.ChineseTraditional] = LANGUAGE.TCN,
    };

    /// <summary>For the scripts, which give such languages more room.</summary>
    public static bool USE_EASTEN_CHARACTER;

    /// <summary>What a player sees for a missing text.</summary>
    private const string Unwritten = "TARSK";

    /// <summary>"[rrggbb]"</summary>
    private const int ColorCodeLength = 8;

    private static TextManager? instance;

    private readonly Dictionary<string, int> headerDictionary = [];
    private LANGUAGE currentLanguage = LANGUAGE.NA, mCurrentLoadedLanguage = LANGUAGE.NA;
    private string[]? texts;
    private bool mHasLoadHeader;

    public static TextManager Instance => instance ??= new TextManager();

    /// <returns>Empty for an unknown key.</returns>
    public string GetText(string? key) =>
        !string.IsNullOrEmpty(key) && headerDictionary.TryGetValue(key, out int id) ? GetText(id) : "";

    /// <param name="id">The index of its key among all keys.</param>
    public string GetText(int id)
    {
        if (id < 0 || id >= (texts?.Length ?? 0))
            return "";
        return texts![id] is { Length: > 0 } text ? text : Unwritten;
    }

    public bool ContainText(string key) => headerDictionary.ContainsKey(key);

    public Dictionary<string, int> GetTextHeader() => headerDictionary;

    /// <summary>Loads the texts for a player who has chosen a language before.</summary>
    /// <returns>False when none is stored, or one that this client doesn't know.</returns>
    public bool LoadLanguage4Prefs() =>
        Enum.TryParse(GameSetting.instance.option.mLanguage, out LANGUAGE stored) && Enum.IsDefined(stored) && LoadLanguage(stored);

    /// <summary>
    /// Loads the texts with which every start begins, whatever language is asked for: the first screen's script then sets the
    /// player's own and calls <see cref="ReloadLanguage"/>.
    /// </summary>
    public bool LoadLanguage(LANGUAGE language)
    {
        LoadHeader();
        if (mCurrentLoadedLanguage == LANGUAGE.FA)
            return true;
        currentLanguage = LANGUAGE.FA;
        return LoadTexts();
    }

    /// <summary>Loads the texts of the current language, unless they are there.</summary>
    public bool ReloadLanguage()
    {
        LoadHeader();
        if (currentLanguage == mCurrentLoadedLanguage || currentLanguage == LANGUAGE.NA)
            return true;
        USE_EASTEN_CHARACTER = currentLanguage is LANGUAGE.CN or LANGUAGE.RU or LANGUAGE.JP or LANGUAGE.KR or LANGUAGE.TCN;
        return LoadTexts();
    }

    /// <summary>Its texts come with <see cref="ReloadLanguage"/>.</summary>
    public void SetCurLanguage(LANGUAGE language) => currentLanguage = language;

    public LANGUAGE GetCurrentLanguage() => currentLanguage;

    public int GetCurrentLanguageID() => (int)currentLanguage;

    /// <summary>The string without its opening colour tags.</summary>
    public string RemoveColor(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        var kept = new StringBuilder(text);
        for (int i = kept.Length - 1; i >= ColorCodeLength - 1; i--)
        {
            int start = i - ColorCodeLength + 1;
            if (kept[i] != ']' || kept[start] != '[')
                continue;
            kept.Remove(start, ColorCodeLength);
            i = start;
        }
        return kept.ToString();
    }

    /// <summary>The next load reads keys and texts again: the content has changed.</summary>
    public void Clear()
    {
        mHasLoadHeader = false;
        mCurrentLoadedLanguage = LANGUAGE.NA;
        USE_EASTEN_CHARACTER = false;
    }

    private static string[]? ReadTextFile(string name)
    {
        byte[] file = ResourceLibrary.instance.GetTextAsset(name)?.Bytes ?? [];
        try
        {
            using var reader = new BinaryReader(new MemoryStream(file), Encoding.Unicode);
            int count = file.Length == 0 ? 0 : reader.ReadInt32();
            // Each text takes a byte at least, so a damaged count doesn't allocate all memory.
            if (count > 0 && count <= file.Length)
            {
                var read = new string[count];
                for (int i = 0; i < count; i++)
                    read[i] = RightToLeft.Shape(reader.ReadString());
                return read;
            }
        }
        catch (Exception failure) when (failure is IOException or FormatException)
        {
            // It is logged below, like a missing one.
        }
        Log.Error("Error reading tablesize  " + name);
        return null;
    }

    private void LoadHeader()
    {
        if (mHasLoadHeader)
            return;
        mHasLoadHeader = true;
        if (ReadTextFile(HEADERNAME) is not { } keys)
            return;
        headerDictionary.Clear();
        for (int i = 0; i < keys.Length; i++)
            headerDictionary.TryAdd(keys[i], i);
        texts = null;
    }

    private bool LoadTexts()
    {
        texts = ReadTextFile(FILENAME[(int)currentLanguage]);
        // After a failure the next call tries again.
        mCurrentLoadedLanguage = texts is null ? LANGUAGE.NA : currentLanguage;
        return texts is not null;
    }

    public enum LANGUAGE
    {
        CN, EN, FR, SP, PT, IT, GM, RU, JP, KR, TCN, FA,

        /// <summary>No language.</summary>
        NA,
    }
}
