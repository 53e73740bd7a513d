namespace Orvane;

/// <summary>Where a path is. It only ever moves on.</summary>
public enum PathState
{
    /// <summary>With its owner.</summary>
    Created = 0,
    PathQueue = 1,

    /// <summary>Being searched.</summary>
    Processing = 2,

    /// <summary>Searched, but not yet handed back.</summary>
    ReturnQueue = 3,

    /// <summary>Its owner's callback has run.</summary>
    Returned = 4,
}
