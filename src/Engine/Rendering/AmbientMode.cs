namespace Engine;

/// <summary>Where light without a direction comes from. It is the flat ambient colour in every mode.</summary>
public enum AmbientMode
{
    Sky,
    Flat,
}
