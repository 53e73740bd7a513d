namespace Engine;

/// <summary>A script handed over a value of another kind than C# asks for.</summary>
internal sealed class WrongValueException(int index, string wanted, string found) : Exception
{
    /// <summary>Where it stands among the arguments, counted from 1.</summary>
    public int Index => index;

    public override string Message => $"must be {wanted}, not {found}";
}
