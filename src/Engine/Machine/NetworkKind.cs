namespace Engine;

public enum NetworkKind
{
    None,

    /// <summary>A mobile network, where players may pay for what they load.</summary>
    Carrier,

    /// <summary>A cable or wireless network of the place.</summary>
    Local,
}
