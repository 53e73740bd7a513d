namespace Engine;

public enum NetworkKind
{
    None,

    /// <summary>A mobile network, which may be metered.</summary>
    Carrier,

    /// <summary>A wired or wireless local network.</summary>
    Local,
}
