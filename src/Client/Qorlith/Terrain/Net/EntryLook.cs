namespace Qorlith;

/// <summary>How a map entry is drawn.</summary>
/// <param name="Shape">The id of its object shape; 0 is a single tile.</param>
internal readonly record struct EntryLook(int Shape, int Picture)
{
    /// <summary>Its effects stand on the footprint's first tile, not on the entry's own.</summary>
    public bool EffectsAtCorner { get; init; }

    /// <summary>The neighbouring tile along x shows them too.</summary>
    public bool EffectsOnNextTile { get; init; }

    /// <summary>The ground that is framed around it.</summary>
    public OrvBasicSurfaceData? Range { get; init; }
}
