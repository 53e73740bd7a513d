namespace Engine;

/// <summary>The parts of a mesh that are brought to the device on their own.</summary>
[Flags]
public enum MeshParts
{
    None = 0,
    Positions = 1,
    Colours = 2,

    /// <summary>Normals, texture places, tangents, weights and indices.</summary>
    Rest = 4,
    All = Positions | Colours | Rest,
}
