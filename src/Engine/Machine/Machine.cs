using System.Globalization;
using System.Security.Cryptography;

namespace Engine;

/// <summary>Information about the machine that the game runs on. Tests can override it.</summary>
public sealed class Machine(KeyStore keys)
{
    private NetworkKind? network;
    private string? id;

    public PlatformKind Platform { get; set; } =
        OperatingSystem.IsAndroid() ? PlatformKind.Android : OperatingSystem.IsIOS() ? PlatformKind.IPhone : PlatformKind.Desktop;

    /// <summary>The user's system language.</summary>
    public SystemLanguage Language { get; set; } = LanguageOf(CultureName);

    /// <summary>The current kind of network connection.</summary>
    public NetworkKind Network
    {
        get => network ?? Networks.Current;
        set => network = value;
    }

    /// <summary>The same in every run on this machine, and nowhere else. It reveals nothing about machine or player.</summary>
    public string Id => id ??= Convert.ToHexStringLower(HMACSHA256.HashData(keys.Key, "device"u8).AsSpan(0, 16));

    // Without globalization data the framework ignores the system's setting.
    private static string CultureName => CultureInfo.CurrentUICulture.Name is { Length: > 0 } name ? name
        : new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static set => !string.IsNullOrEmpty(set)) ?? "";

    /// <summary>The language of a name such as "zh-Hant-TW" or "pt_BR.UTF-8".</summary>
    public static SystemLanguage LanguageOf(string culture)
    {
        string[] parts = culture.Split('-', '_', '.');
        return parts[0] switch
        {
            "zh" when parts.Any(static part => part is "Hant" or "TW" or "HK" or "MO") => SystemLanguage.ChineseTraditional,
            "zh" when parts.Any(static part => part is "Hans" or "CN" or "SG") => SystemLanguage.ChineseSimplified,
            "zh" => SystemLanguage.Chinese,
            "en" => SystemLanguage.English,
            "fr" => SystemLanguage.French,
            "es" => SystemLanguage.Spanish,
            "pt" => SystemLanguage.Portuguese,
            "it" => SystemLanguage.Italian,
            "de" => SystemLanguage.German,
            "ru" => SystemLanguage.Russian,
            "ja" => SystemLanguage.Japanese,
            "ko" => SystemLanguage.Korean,
            _ => SystemLanguage.Other,
        };
    }
}
