namespace Engine;

/// <summary>What makes letters stand out from what is behind them.</summary>
public enum TextEffect
{
    None,
    Shadow,
    Outline,
}
