namespace Engine;

public enum DrawCommandKind
{
    /// <summary>Switches to another camera.</summary>
    Camera,

    /// <summary>Draws one or more instances of a mesh.</summary>
    Mesh,

    /// <summary>Copies a texture to a render target.</summary>
    Blit,
}
