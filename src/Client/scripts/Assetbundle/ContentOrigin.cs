/// <summary>
/// Downloaded scripts run, their MD5 comes from the same server, and that server's address arrives over the unencrypted login
/// connection. So content is taken only from a host that this machine's settings name.
/// </summary>
internal static class ContentOrigin
{
    public static bool IsTrusted(string address) =>
        Parse(address) is { } uri
        && (uri.IsLoopback || IsSameOrigin(uri, BuildSettings.LoginList) || IsSameOrigin(uri, BuildSettings.ContentAddress));

    private static bool IsSameOrigin(Uri uri, string setting) =>
        Parse(setting) is { } trusted && uri.Scheme == trusted.Scheme && uri.IdnHost == trusted.IdnHost;

    private static Uri? Parse(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && uri.Scheme is "http" or "https" ? uri : null;
}
