namespace Engine;

/// <summary>How a sprite fills its widget.</summary>
public enum SpriteKind
{
    /// <summary>Stretched.</summary>
    Simple,

    /// <summary>Its corners keep their size, its edges are stretched along one axis, its centre along both.</summary>
    NineSlice,

    /// <summary>Repeated at its own size.</summary>
    Tiled,

    /// <summary>Stretched, and shown in part: see <see cref="Sprite.FillAmount"/>.</summary>
    Filled,
}
