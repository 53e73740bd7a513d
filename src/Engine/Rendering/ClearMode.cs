namespace Engine;

/// <summary>What a camera clears before it renders.</summary>
public enum ClearMode
{
    /// <summary>Colour and depth: its viewport gets the background colour.</summary>
    Color,

    /// <summary>Only the depth: it draws over what is there.</summary>
    Depth,

    Nothing,
}
