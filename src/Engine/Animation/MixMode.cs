namespace Engine;

/// <summary>How a clip meets what others do with the same bones.</summary>
public enum MixMode
{
    /// <summary>They share the pose by their weights.</summary>
    Blend,

    /// <summary>What has changed since its first moment is added to the pose of the others: being hit while running.</summary>
    Additive,
}
