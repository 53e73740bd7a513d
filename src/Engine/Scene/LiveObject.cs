namespace Engine;

/// <summary>
/// An object that can be destroyed while it is still referenced: a scene object, a component, an asset. After
/// <see cref="Destroy"/>, <c>==</c> and <c>!=</c> treat it as null; its members keep working and never throw. The language's own
/// null checks (<c>is null</c>, <c>?.</c>, <c>??</c>) bypass this: use <c>==</c> wherever an object may have been destroyed.
/// </summary>
public abstract class LiveObject
{
    private static int lastId;

    public virtual string Name { get; set; } = "";

    /// <summary>An id that is unique within this run.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    /// <summary>True from the moment when the object equals null.</summary>
    public bool IsDestroyed { get; private protected set; }

    /// <summary>True when it has been torn down and its last callback has run: for scripts it is nil from then on.</summary>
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

    /// <summary>Raised when it has been disposed, so that caches can drop what they hold for it.</summary>
    internal event Action<LiveObject>? Disposed;

    /// <summary>While a hierarchy is being cloned: this object's clone.</summary>
    internal LiveObject? CopiedTo { get; set; }

    public static bool operator ==(LiveObject? a, LiveObject? b)
    {
        if (a is null || a.IsDestroyed)
            return b is null || b.IsDestroyed;
        return ReferenceEquals(a, b);
    }

    public static bool operator !=(LiveObject? a, LiveObject? b) => !(a == b);

    /// <summary>Destroys the object. Some kinds are torn down only at the end of the frame.</summary>
    public abstract void Destroy();

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => InstanceId;
    public override string ToString() => $"{Name} ({GetType().Name})";
}
