namespace Engine;

/// <summary>A length for each side of a rectangle.</summary>
[Serialized]
public struct Edges(float left, float right, float bottom, float top)
{
    public float Left = left, Right = right, Bottom = bottom, Top = top;

    public readonly bool AreZero => Left == 0 && Right == 0 && Bottom == 0 && Top == 0;
}
