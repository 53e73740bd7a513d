using System.Net;

/// <summary>
/// Per-build settings that are in no source file: they come from environment variables. Secrets have no default, so what needs
/// them doesn't work without.
/// </summary>
public static class BuildSettings
{
    public const string LoginListVariable = "TARSK_LOGIN_LIST";

    private const string ContentVariable = "TARSK_CONTENT_ADDRESS";

    /// <summary>The web address of the list of login servers.</summary>
    public static string LoginList => Read(LoginListVariable);

    /// <summary>
    /// The host that the player's accounts are on; empty for the game's own server. The addresses of private networks count as
    /// one host, because routers change them.
    /// </summary>
    public static string LoginHost =>
        !Uri.TryCreate(LoginList, UriKind.Absolute, out Uri? list) || list.IsLoopback ? ""
        : IPAddress.TryParse(list.IdnHost, out IPAddress? address) && PrivateNetwork.Contains(address) ? "private network"
        : list.IdnHost;

    /// <summary>As what the client introduces itself to the sign-in plug-in.</summary>
    public static string SignInClientId =>
        Read("TARSK_SIGN_IN_CLIENT_ID", "871053768215-k2rwq7nhe3yx9mzs6adj5gblxcp8vf1t.apps.googleusercontent.com");

    /// <summary>A secret that is shared with the account platform: never log it.</summary>
    public static string FormPostKey => Read("TARSK_FORM_POST_KEY");

    /// <summary>With what the publisher counts players; the second is that of one store.</summary>
    public static string AnalyticsApp => Read("TARSK_ANALYTICS_APP", "7F2D5A08C3B64E91A0D7F35C26E1B94A");

    public static string StoreAnalyticsApp => Read("TARSK_STORE_ANALYTICS_APP", "5A9E72D0F41C8B36E09D27AF5C31B84E");

    /// <summary>As what reports of crashes are filed; the global table's value comes first.</summary>
    public static string CrashApp => Read("TARSK_CRASH_APP");

    /// <summary>The mail server for error reports, with its port if that isn't the usual one: "mail.example.org:2525".</summary>
    public static string ErrorMailHost => Read("TARSK_ERROR_MAIL_HOST");

    /// <summary>The mailbox that sends error reports to itself.</summary>
    public static string ErrorMailAddress => Read("TARSK_ERROR_MAIL_ADDRESS");

    /// <summary>A secret: never log it.</summary>
    public static string ErrorMailPassword => Read("TARSK_ERROR_MAIL_PASSWORD");

    /// <summary>The content server that is used when the login names none. Its host is trusted with scripts.</summary>
    public static string ContentAddress => Read(ContentVariable, "http://127.0.0.1:8080/assetbundles_android/");

    /// <summary>The addresses of servers that the player has named, the game's own first; empty for one that wasn't.</summary>
    public static IEnumerable<string> NamedServers => [LoginList, Read(ContentVariable)];

    /// <summary>A secret: the passphrase of encrypted save files.</summary>
    public static string SavePassphrase => Read("TARSK_SAVE_PASSPHRASE");

    private static string Read(string name, string otherwise = "") =>
        Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : otherwise;
}
