using ProtoMsg;

/// <summary>The client's side of the publisher's services, and the account that is signed in.</summary>
public partial class BrennkitManager : ISessionStore
{
    private static BrennkitManager? sInstance;

    private AccType mPlatform = AccType.AccType_self_adr;
    private ERetCode mResultCode;

    public static BrennkitManager instance => sInstance ??= new BrennkitManager();

    public AccType platform => mPlatform;

    /// <summary>How the last operation went. The game states ask each frame, and set it back once they have seen it.</summary>
    public ERetCode ResultCode
    {
        get => mResultCode;
        set => mResultCode = value;
    }

    public string? uid { get; set; } = "";
    public string uname { get; set; } = "";
    public int charId { get; set; }
    public string session { get; set; } = "";

    /// <summary>Pays in the player's name.</summary>
    public string keyurl { get; set; } = "";

    public string salt { get; set; } = "";
    public string signature { get; set; } = "";
    public string timestamp { get; set; } = "";
    public string devicetoken { get; set; } = "";
    public string? osVersion { get; set; }
    public string? model { get; set; }
    public Dictionary<string, int> zoneIdList { get; } = [];
    public int zoneId { get; set; }
    public string zoneName { get; set; } = "";
    public int loginType { get; set; }
    public uint loginId { get; set; }
    public ulong loginPassword { get; set; }
    public int reconnectKey { get; set; }
    public string? _Channel { get; set; }

    public void InitPlatform() => mResultCode = ERetCode.eCode_Succ;

    public void Exit()
    {
    }

    public TextManager.LANGUAGE GetSystemLanguage() => TextManager.LANGUAGE.EN;
}
