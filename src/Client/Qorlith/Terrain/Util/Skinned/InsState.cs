namespace Qorlith;

/// <summary>Whether the combined mesh must copy a place again.</summary>
public enum InsState
{
    /// <summary>New in its place.</summary>
    IS_ADD,

    /// <summary>Moved to another range of the combined mesh.</summary>
    IS_UPDATA,

    /// <summary>Copied already, or empty.</summary>
    IS_NIL,
}
