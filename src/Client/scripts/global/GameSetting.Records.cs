using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

/// <summary>The two records that the client itself writes: flat objects whose values are strings.</summary>
public partial class GameSetting
{
    private const int LongestVersion = 100;
    private const string HostKey = "server";

    private static readonly JsonWriterOptions jsonOptions = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void SaveOption()
    {
        string text = ToJson(
            ("exe", mOptionData.mExeVersion),
            ("res", mOptionData.mResVersion),
            ("gamespeed", ToText(mOptionData.mGameSpeedLevel)),
            ("sound", mOptionData.mSoundSetting.ToString()),
            ("music", mOptionData.mMusicSetting.ToString()),
            ("quality", ToText(mOptionData.mQualityLevel)),
            ("language", mOptionData.mLanguage));
        SetSavingData(ESavingType.eOptions, text, saveDisk: true);
        NoticeSaveOptions?.Invoke();
    }

    /// <summary>Signs the last player in again, as far as that needs no server.</summary>
    public void LoadLoginInfo()
    {
        if (Read(ESavingType.ePlayerData) is not { } record)
            return;
        BrennkitManager account = BrennkitManager.instance;
        foreach ((string uid, string? zone) in ReadObject(record.GetValueOrDefault("zoneidlist") ?? "") ?? [])
            account.zoneIdList[uid] = ToNumber(zone);
        account.loginType = ToNumber(record.GetValueOrDefault("logintype"));
        account.uid = Text("accountid");
        account.zoneId = account.uid.Length > 0 ? account.zoneIdList.GetValueOrDefault(account.uid) : 0;
        account.session = ProtectedText.Reveal(Text("token"));
        account.uname = Text("name");
        account.keyurl = ProtectedText.Reveal(Text("keyurl"));
        account.salt = ProtectedText.Reveal(Text("salt"));
        account.signature = ProtectedText.Reveal(Text("signature"));

        string Text(string key) => record.GetValueOrDefault(key) ?? "";
    }

    public void SaveLoginInfo()
    {
        BrennkitManager account = BrennkitManager.instance;
        if (account.uid is not null)
            account.zoneIdList[account.uid] = account.zoneId;
        string text = ToJson(
            ("zoneidlist", JsonSerializer.Serialize(account.zoneIdList)),
            ("zoneid", ToText(account.zoneId)),
            ("logintype", ToText(account.loginType)),
            ("accountid", account.uid),
            ("token", ProtectedText.Protect(account.session)),
            ("name", account.uname),
            ("keyurl", ProtectedText.Protect(account.keyurl)),
            ("salt", ProtectedText.Protect(account.salt)),
            ("signature", ProtectedText.Protect(account.signature)),
            (HostKey, BuildSettings.LoginHost));
        SetSavingData(ESavingType.ePlayerData, text, saveDisk: true);
    }

    /// <summary>The account stays known: the player may come back to it.</summary>
    public void ClearLoginInfo()
    {
    }

    /// <summary>Scripts can read the record, and with an account's id their server could sign in to another as the player.</summary>
    private static bool IsOfThisServer(string playerRecord) =>
        (ReadObject(playerRecord)?.GetValueOrDefault(HostKey) ?? "") == BuildSettings.LoginHost;

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static int ToNumber(string? text, int otherwise = 0) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : otherwise;

    private static string ToJson(params ReadOnlySpan<(string Key, string? Value)> members)
    {
        var bytes = new MemoryStream();
        using (var writer = new Utf8JsonWriter(bytes, jsonOptions))
        {
            writer.WriteStartObject();
            foreach ((string key, string? value) in members)
                writer.WriteString(key, value);
            writer.WriteEndObject();
        }
        return Encoding.UTF8.GetString(bytes.ToArray());
    }

    /// <summary>The members as strings, whatever their JSON type; null when it isn't an object.</summary>
    private static Dictionary<string, string?>? ReadObject(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text)?
                .ToDictionary(static member => member.Key, static member => ReadValue(member.Value));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string? ReadValue(JsonElement value)
    {
        try
        {
            return value.ValueKind == JsonValueKind.Null ? null : value.ToString();
        }
        catch (InvalidOperationException)
        {
            // Half a surrogate pair is valid JSON but no string. It costs only this value.
            return null;
        }
    }

    /// <returns>Null when the record is missing or damaged: it must not keep the client from starting.</returns>
    private Dictionary<string, string?>? Read(ESavingType type)
    {
        if (GetSavingData(type) is not { Length: > 0 } text)
            return null;
        if (ReadObject(text) is { } record)
            return record;
        Log.Warning($"{SaveFileNames[(int)type]} is damaged and counts as missing.");
        mHasRecord[(int)type] = false;
        return null;
    }

    private bool ReadOptions()
    {
        if (Read(ESavingType.eOptions) is not { } record)
        {
            mOptionData = new OptionData { mQualityLevel = DefaultQualityLevel, mLanguage = SystemLanguageName() };
            return false;
        }
        mOptionData.mExeVersion = Version("exe");
        mOptionData.mResVersion = Version("res");
        mOptionData.mGameSpeedLevel = ToNumber(record.GetValueOrDefault("gamespeed"), mOptionData.mGameSpeedLevel);
        mOptionData.mSoundSetting = IsOn("sound");
        mOptionData.mMusicSetting = IsOn("music");
        mOptionData.mQualityLevel = ToNumber(record.GetValueOrDefault("quality"), DefaultQualityLevel);
        mOptionData.mLanguage = record.GetValueOrDefault("language", mOptionData.mLanguage);
        // A later version's language, or a damaged file: the texts must come from somewhere.
        if (!IsLanguage(mOptionData.mLanguage))
            mOptionData.mLanguage = SystemLanguageName();
        return true;

        // They are shown and sent at each login, and scripts can have saved anything.
        string? Version(string key) => record.GetValueOrDefault(key) is { Length: <= LongestVersion } version ? version : null;

        bool IsOn(string key) => !bool.TryParse(record.GetValueOrDefault(key), out bool on) || on;
    }

    private static bool IsLanguage(string? name) =>
        name is not (null or nameof(TextManager.LANGUAGE.NA)) && Enum.IsDefined(typeof(TextManager.LANGUAGE), name);

    private static string SystemLanguageName() => BrennkitManager.instance.GetSystemLanguage().ToString();
}
