namespace Engine;

/// <summary>What a panel must update for a widget.</summary>
[Flags]
internal enum WidgetChanges
{
    None = 0,

    /// <summary>It has moved within its panel.</summary>
    Transform = 1,

    /// <summary>Its alpha, or an ancestor's, has changed.</summary>
    Alpha = 2,

    /// <summary>Its quads have changed.</summary>
    Shape = 4,

    /// <summary>Its texture or its draw order has changed.</summary>
    Order = 8,

    All = Transform | Alpha | Shape | Order,
}
