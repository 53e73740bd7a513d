namespace Engine;

/// <summary>
/// Something that can end before its references do: a scene object, a component, an asset. From <see cref="Destroy"/>
/// on, <c>==</c> and <c>!=</c> take it for null; its members keep working and never throw. The language's own tests
/// (<c>is null</c>, <c>?.</c>, <c>??</c>) don't know of this: use <c>==</c> wherever a reference may have ended.
/// </summary>
public abstract class LiveObject
{
    private static int lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>A number that no other object of this run has.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    /// <summary>True from the moment when the object counts as none.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>True when it has been taken apart and its last callback has run: for scripts it is nil from then on.</summary>
    public bool IsDisposed
    {
        get;
        private protected set
        {
            field = value;
            if (value)
                Disposed?.Invoke(this);
        }
    }

    /// <summary>Tells who keeps something for this object that it has ended.</summary>
    internal event Action<LiveObject>? Disposed;

    /// <summary>While a tree is copied: what this object has become in the copy.</summary>
    internal LiveObject? CopiedTo { get; set; }

    public static bool operator ==(LiveObject? a, LiveObject? b)
    {
        if (a is null || a.IsDestroyed)
            return b is null || b.IsDestroyed;
        return ReferenceEquals(a, b);
    }

    public static bool operator !=(LiveObject? a, LiveObject? b) => !(a == b);

    /// <summary>Ends the object. What needs the current frame's end to be taken apart, still stands until then.</summary>
    public abstract void Destroy();

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => InstanceId;
    public override string ToString() => $"{Name} ({GetType().Name})";
}
