namespace Engine;

/// <summary>How a clip combines with others that animate the same bones.</summary>
public enum MixMode
{
    /// <summary>They share the pose by their weights.</summary>
    Blend,

    /// <summary>Its difference from its first frame is added to the others' pose: being hit while running.</summary>
    Additive,
}
