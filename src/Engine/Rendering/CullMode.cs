namespace Engine;

/// <summary>Which side of triangles is left out.</summary>
public enum CullMode
{
    Back,
    Front,
    None,
}
