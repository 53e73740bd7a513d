/// <summary>Finds out who plays. It calls back on the main thread.</summary>
public interface ISignInPlugin
{
    void Initialize(string clientId, Action initialized, string urlScheme, string redirectAddress, string? clientSecret);

    void SignIn(Action<User> done);

    /// <param name="Error">Empty unless the sign-in failed.</param>
    public sealed record User(string Id, string Name, string Error = "");
}
