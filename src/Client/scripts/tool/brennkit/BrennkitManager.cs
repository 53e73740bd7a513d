using System.Globalization;
using System.Text.Json.Nodes;
using ProtoMsg;

/// <summary>
/// The client's side of the publisher's services, and the account that is signed in. This file sends the requests, the other
/// handles the responses. All documents are JSON objects.
/// </summary>
public partial class BrennkitManager
{
    private const string PackageName = "tarsk";
    private const int Channel = 200;

    private static BrennkitManager? sInstance;

    public OnLoginDelegate? onLoginDelegate;

    private readonly LocalPublisher publisher = new();
    private AccType mPlatform = AccType.AccType_self_adr;
    private ERetCode mResultCode;
    private bool mPlatformInited;

    public static BrennkitManager instance => sInstance ??= new BrennkitManager();

    /// <summary>The channel through which this build's players sign in.</summary>
    public AccType platform
    {
        get => mPlatform;
        internal set => mPlatform = value;
    }

    /// <summary>How the last operation went. The game states poll it each frame, and reset it once they have seen it.</summary>
    public ERetCode ResultCode
    {
        get => mResultCode;
        set => mResultCode = value;
    }

    /// <summary>The account's key, which alone proves it: never log it.</summary>
    public string? uid { get; set; } = "";

    public string uname { get; set; } = "";
    public int charId { get; set; }

    /// <summary>A credential, like salt and signature: never log them, and store them only protected.</summary>
    public string session { get; set; } = "";

    /// <summary>Pays in the player's name.</summary>
    public string keyurl { get; set; } = "";

    public string salt { get; set; } = "";
    public string signature { get; set; } = "";
    public string timestamp { get; set; } = "";
    public string devicetoken { get; set; } = "";
    public string? osVersion { get; set; }
    public string? model { get; set; }

    /// <summary>The zone last chosen, by account.</summary>
    public Dictionary<string, int> zoneIdList { get; } = [];

    public int zoneId { get; set; }
    public string zoneName { get; set; } = "";
    public int loginType { get; set; }
    public uint loginId { get; set; }
    public ulong loginPassword { get; set; }
    public int reconnectKey { get; set; }
    public string? _Channel { get; set; }

    /// <summary>Our own channels need no response from a publisher.</summary>
    private bool IsOwnChannel =>
        mPlatform is AccType.AccType_self_ios or AccType.AccType_ios_taptap or AccType.AccType_self_adr or AccType.AccType_adr_taptap;

    public void Init() => mPlatform = AccType.AccType_self_adr;

    public void InitPlatform()
    {
        if (mPlatformInited)
        {
            mResultCode = ERetCode.eCode_Succ;
            return;
        }
        mResultCode = ERetCode.eCode_None;
        publisher.Init(InitDocument());
        if (!IsOwnChannel)
            return;
        DebugUtils.Log("Init Platform Self OK!");
        mResultCode = ERetCode.eCode_Succ;
    }

    public void Login(int _type)
    {
        Log.Info("Login::");
        mResultCode = ERetCode.eCode_None;
        GoogleSigner signer = GoogleSigner.Instance ?? throw new InvalidOperationException("The scene has no GoogleSigner.");
        signer.onSingSuccess = () => publisher.Login(signer.googleUid);
    }

    public void ReLogin() => AnswerAtOnce();

    /// <summary>Reports to the publisher which server the player plays on.</summary>
    public void InitServer(string _zoneId) => AnswerAtOnce();

    public void Logout()
    {
        mResultCode = ERetCode.eCode_None;
        publisher.Logout();
    }

    public void SubmitRoleInfo(string roleName, string level, bool full)
    {
        var role = new JsonObject();
        if (full)
            role["full"] = "full";
        role["accid"] = uid;
        role["logintype"] = ToText(loginType);
        role["rolename"] = roleName;
        role["gameserver"] = zoneName;
        role["level"] = level;
        publisher.Note("role", role);
    }

    public void ReqSocial(int _type, string _appId) =>
        publisher.Note("social registration", new JsonObject { ["type"] = ToText(_type), ["id"] = _appId });

    public void SendMessageToSocial(int _type, int _scene, string _title, string _desc, string _imgPath, string _shareUrl)
    {
        mResultCode = ERetCode.eCode_None;
        publisher.Share(new JsonObject
        {
            ["type"] = ToText(_type),
            ["scene"] = ToText(_scene),
            ["title"] = _title,
            ["url"] = _shareUrl,
            ["desc"] = _desc,
            ["imgpath"] = _imgPath,
        });
    }

    /// <summary>Reports a game event to the publisher: its key, then its values.</summary>
    public void SendDataReport(string[] args)
    {
        if (args.Length < 2)
            DebugUtils.LogError("data report:invalid args!");
        else if (DataReport.Describe(args) is { } content)
            publisher.Note("event", new JsonObject { ["key"] = args[0], ["value"] = content.ToJsonString() });
    }

    public void Exit() => publisher.Exit();

    /// <summary>For what only some publishers have; the one of a desktop has no more than the calls above.</summary>
    public void ExtraFunction(string param)
    {
    }

    public string GetPackageName() => _getPackageName();
    public string _getPackageName() => PackageName;
    public string GetSystemInfo() => _getSystemInfo();
    public string _getSystemInfo() => "pc";
    public string GetDeviceName() => "Android";
    public string GetIpv6(string mHost, string mPort) => _getIpv6(mHost, mPort);
    public string _getIpv6(string _host, string _port) => _host + "&&ipv4";
    public int _getChannelFlag() => Channel;
    public string _getLocalUniqueId(string _uuid) => Utils.GetMd5Hash(PlatformUtils.GetUniqueIdentifier() + Game.Folders.Data);

    internal static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private JsonObject InitDocument()
    {
        string channel = mPlatform switch
        {
            AccType.AccType_ios_taptap or AccType.AccType_adr_taptap => "taptap",
            AccType.AccType_adr_googleplay => "googleplay",
            AccType.AccType_adr_huawei => "huawei_global",
            _ => "self",
        };
        return new JsonObject
        {
            ["platform"] = ToText((int)mPlatform),
            ["tdappid"] = mPlatform == AccType.AccType_adr_huawei ? BuildSettings.StoreAnalyticsApp : BuildSettings.AnalyticsApp,
            ["tdchannel"] = channel,
        };
    }

    private void AnswerAtOnce() => mResultCode = IsOwnChannel ? ERetCode.eCode_Succ : ERetCode.eCode_None;
}
