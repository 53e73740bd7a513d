using System.Security.Cryptography;
using System.Text;

/// <summary>Knows one player for each installation, without a browser or a network.</summary>
internal sealed class LocalSignIn : ISignInPlugin
{
    /// <summary>The name travels unencrypted, so it tells nothing about the player.</summary>
    public const string UserName = "player";

    public void Initialize(string clientId, Action initialized, string urlScheme, string redirectAddress, string? clientSecret) => initialized();

    public void SignIn(Action<ISignInPlugin.User> done) => done(new(AccountKey(BuildSettings.LoginHost), UserName));

    /// <summary>A server learns the key of the player's account there. With it, nobody gets into an account on another one.</summary>
    private static string AccountKey(string host) => host.Length > 0
        ? Convert.ToHexStringLower(HMACSHA256.HashData(Game.Keys.Key, Encoding.UTF8.GetBytes("account on " + host)).AsSpan(0, 16))
        : PlatformUtils.GetUniqueIdentifier();
}
