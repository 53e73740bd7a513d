namespace Engine;

/// <summary>What can be typed into a field.</summary>
public enum InputKind
{
    Text,

    /// <summary>Shown as dots, and never copied.</summary>
    Password,

    /// <summary>Integers, negative ones too.</summary>
    Number,
}
