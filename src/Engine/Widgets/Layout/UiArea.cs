namespace Engine;

/// <summary>Something flat with a size, to which others can be anchored.</summary>
public abstract class UiArea : Component
{
    /// <summary>In its object's own space; none when it has no size of its own.</summary>
    public abstract Rect? Area { get; }

    /// <summary>Rises with every change of <see cref="Area"/>.</summary>
    internal int AreaVersion { get; private protected set; }
}
