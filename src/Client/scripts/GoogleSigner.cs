/// <summary>
/// Signs the player in through a plug-in as soon as the client starts. The publisher's login leaves an action here, which is
/// called once both it and the user's id are there.
/// </summary>
public class GoogleSigner : Component
{
    private const string UrlScheme = "com.test";
    private const string RedirectAddress = "http://127.0.0.1";

    public Action? onSingSuccess;

    public static GoogleSigner? Instance { get; private set; }

    /// <summary>It alone proves the account: never log it.</summary>
    public string googleUid { get; private set; } = "";

    /// <summary>Can be replaced until the component's first frame.</summary>
    public ISignInPlugin Plugin { get; set; } = new LocalSignIn();

    protected override void OnCreate() => Instance = this;

    protected override void OnStart() => Plugin.Initialize(BuildSettings.SignInClientId, OnInitialized, UrlScheme, RedirectAddress, null);

    protected override void OnUpdate()
    {
        if (onSingSuccess is not { } success || googleUid.Length == 0)
            return;
        Log.Info("SignInUser 59");
        onSingSuccess = null;
        success();
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    private void OnInitialized()
    {
        Log.Info("Google Sign-In Initialized");
        Plugin.SignIn(OnSignIn);
    }

    private void OnSignIn(ISignInPlugin.User user)
    {
        if (user.Error.Length > 0)
        {
            Log.Error("Sign-In Error: " + user.Error);
            return;
        }
        Log.Info("User signed in: " + user.Name);
        googleUid = user.Id;
    }
}
