namespace Engine;

/// <summary>A rectangle to which others can be anchored.</summary>
public abstract class UiArea : Component
{
    /// <summary>In local space; null when it has no size of its own.</summary>
    public abstract Rect? Area { get; }

    /// <summary>Increments with every change of <see cref="Area"/>.</summary>
    internal int AreaVersion { get; private protected set; }
}
