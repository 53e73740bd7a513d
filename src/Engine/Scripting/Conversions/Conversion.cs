namespace Engine;

/// <summary>How the values of one C# type travel to scripts and back.</summary>
internal abstract class Conversion
{
    /// <summary>Degrees of fitting, for the choice between overloads. 0 is: doesn't fit at all.</summary>
    protected const int No = 0, Barely = 1, Loosely = 3, Well = 6, Exactly = 10;

    /// <summary>Whether scripts see the values as objects with members, and not as something of their own.</summary>
    public virtual bool IsObject => false;

    /// <summary>How well the script's value at an index fits this type.</summary>
    public abstract int Score(ScriptStack stack, int index);

    public abstract object? ReadObject(ScriptStack stack, int index);

    public abstract void PushObject(ScriptStack stack, object value);
}
