namespace Engine;

/// <summary>How text is laid out. Lengths are in the units of its label.</summary>
/// <param name="Font">The font.</param>
/// <param name="Size">Units per em.</param>
/// <param name="Spacing">Added between characters, and between lines.</param>
/// <param name="MaxWidth">Longer lines wrap; 0 disables wrapping.</param>
/// <param name="MaxLines">0 has no limit.</param>
/// <param name="HasMarkup">Whether colour markup is parsed, or shown literally.</param>
public readonly record struct TextStyle(Font Font, float Size, Vector2 Spacing, float MaxWidth, int MaxLines, bool HasMarkup)
{
    public float LineHeight => (Font.Ascent + Font.Descent) * Size + Spacing.Y;
}
