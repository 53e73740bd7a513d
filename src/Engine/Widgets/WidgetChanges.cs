namespace Engine;

/// <summary>What a panel must do anew for a widget.</summary>
[Flags]
internal enum WidgetChanges
{
    None = 0,

    /// <summary>It stands elsewhere in its panel.</summary>
    Transform = 1,

    /// <summary>It, or something above it, has faded.</summary>
    Alpha = 2,

    /// <summary>It draws something else.</summary>
    Shape = 4,

    /// <summary>It needs another texture, or another place in the order.</summary>
    Order = 8,

    All = Transform | Alpha | Shape | Order,
}
