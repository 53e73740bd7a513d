namespace Engine;

/// <summary>Marshals the values of one C# type to scripts and back.</summary>
internal abstract class Conversion
{
    /// <summary>Match scores for overload resolution. 0 is no match.</summary>
    protected const int No = 0, Barely = 1, Loosely = 3, Well = 6, Exactly = 10;

    /// <summary>Whether scripts see the values as objects with members, and not as native Lua values.</summary>
    public virtual bool IsObject => false;

    /// <summary>How well the script's value at an index fits this type.</summary>
    public abstract int Score(ScriptStack stack, int index);

    public abstract object? ReadObject(ScriptStack stack, int index);

    public abstract void PushObject(ScriptStack stack, object value);
}
