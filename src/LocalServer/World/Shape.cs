namespace LocalServer;

/// <summary>The footprints of the client's shape table, by their ids there.</summary>
public enum Shape : uint
{
    OneTile,

    /// <summary>It grows from the entry's tile.</summary>
    TwoByTwo,

    /// <summary>The entry's tile is its middle.</summary>
    ThreeByThree,
}
