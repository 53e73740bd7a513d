namespace Engine;

/// <summary>The parts of a mesh that are brought to the device on their own.</summary>
[Flags]
public enum MeshBuffers
{
    None = 0,
    Positions = 1,
    Colors = 2,

    /// <summary>Normals, texture places, tangents, weights and indices.</summary>
    Other = 4,
    All = Positions | Colors | Other,
}
