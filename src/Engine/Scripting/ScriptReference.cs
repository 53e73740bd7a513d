namespace Engine;

/// <summary>
/// A value that lives in a script state and is held by C#. It is released by <see cref="Dispose"/>, or some time after this
/// object is garbage collected.
/// </summary>
public abstract class ScriptReference : IDisposable
{
    private int reference;

    private protected ScriptReference(ScriptState state, int reference)
    {
        State = state;
        this.reference = reference;
        Identity = state.Stack.IdentityOf(reference);
    }

    ~ScriptReference()
    {
        if (reference != 0)
            State.ReleaseLater(reference);
    }

    internal ScriptState State { get; }

    /// <summary>The same for all references to the same value.</summary>
    internal nint Identity { get; }

    /// <summary>Whether the value can still be used: neither was this disposed nor the state closed.</summary>
    public bool IsUsable => reference != 0 && !State.IsClosed;

    public static bool operator ==(ScriptReference? a, ScriptReference? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(ScriptReference? a, ScriptReference? b) => !(a == b);

    public void Dispose()
    {
        if (reference != 0)
            State.ReleaseLater(reference);
        reference = 0;
        GC.SuppressFinalize(this);
    }

    public sealed override bool Equals(object? other) =>
        other is ScriptReference same && same.State == State && same.Identity == Identity;

    public sealed override int GetHashCode() => Identity.GetHashCode();

    internal bool CanUse() => reference != 0 && State.CanUse();

    internal bool TryPush(ScriptStack stack)
    {
        if (!CanUse() || stack.State != State)
            return false;
        stack.PushRef(reference);
        return true;
    }
}
