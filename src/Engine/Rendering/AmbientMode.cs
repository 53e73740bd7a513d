namespace Engine;

/// <summary>The source of ambient light. It is the flat ambient colour in every mode.</summary>
public enum AmbientMode
{
    Sky,
    Flat,
}
