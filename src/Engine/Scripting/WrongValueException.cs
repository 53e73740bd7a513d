namespace Engine;

/// <summary>A script passed a value of another type than C# expects.</summary>
internal sealed class WrongValueException(int index, string wanted, string found) : Exception
{
    /// <summary>The argument's 1-based index.</summary>
    public int Index => index;

    public override string Message => $"must be {wanted}, not {found}";
}
