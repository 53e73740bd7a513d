namespace Engine;

/// <summary>What makes text stand out from its background.</summary>
public enum TextEffect
{
    None,
    Shadow,
    Outline,
}
