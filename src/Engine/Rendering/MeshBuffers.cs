namespace Engine;

/// <summary>The buffers of a mesh that are uploaded separately.</summary>
[Flags]
public enum MeshBuffers
{
    None = 0,
    Positions = 1,
    Colors = 2,

    /// <summary>Normals, UVs, tangents, weights and indices.</summary>
    Other = 4,
    All = Positions | Colors | Other,
}
