/// <summary>
/// Who is signed in, and what proves it. Token, salt and signature are credentials: never log them, and store them only
/// protected.
/// </summary>
public interface ISessionStore
{
    /// <summary>The channel through which this build's players sign in.</summary>
    ProtoMsg.AccType platform { get; }

    int loginType { get; set; }

    /// <summary>The account's key; none as long as nobody has signed in.</summary>
    string? uid { get; set; }

    string uname { get; set; }
    string session { get; set; }
    string keyurl { get; set; }
    string salt { get; set; }
    string signature { get; set; }

    /// <summary>The zone last chosen, by account.</summary>
    Dictionary<string, int> zoneIdList { get; }

    int zoneId { get; set; }
    int charId { get; set; }

    /// <summary>What the login server gives for the game server.</summary>
    uint loginId { get; set; }

    ulong loginPassword { get; set; }

    /// <summary>Gets the player back in after a lost connection.</summary>
    int reconnectKey { get; set; }
}
