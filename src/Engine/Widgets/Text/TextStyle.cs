namespace Engine;

/// <summary>How a text is laid out. Lengths are in the units of its label.</summary>
/// <param name="Font">In which letters.</param>
/// <param name="Size">Units to the em.</param>
/// <param name="Spacing">Added between letters, and between lines.</param>
/// <param name="MaxWidth">Longer lines are broken; 0 breaks none.</param>
/// <param name="MaxLines">0 has no limit.</param>
/// <param name="HasMarkup">Whether colour codes are followed, or shown.</param>
public readonly record struct TextStyle(Font Font, float Size, Vector2 Spacing, float MaxWidth, int MaxLines, bool HasMarkup)
{
    public float LineHeight => (Font.Ascent + Font.Descent) * Size + Spacing.Y;
}
