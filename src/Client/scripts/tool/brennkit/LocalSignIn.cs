/// <summary>Knows one player for each installation, without a browser or a network.</summary>
internal sealed class LocalSignIn : ISignInPlugin
{
    /// <summary>The name travels unencrypted, so it tells nothing about the player.</summary>
    public const string UserName = "player";

    public void Initialize(string clientId, Action initialized, string urlScheme, string redirectAddress, string? clientSecret) => initialized();

    public void SignIn(Action<ISignInPlugin.User> done) => done(new(PlatformUtils.GetUniqueIdentifier(), UserName));
}
