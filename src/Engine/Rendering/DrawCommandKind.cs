namespace Engine;

public enum DrawCommandKind
{
    /// <summary>What follows is seen by another camera.</summary>
    Camera,

    /// <summary>Draws one mesh, once or many times.</summary>
    Mesh,

    /// <summary>Fills a picture from another.</summary>
    Blit,
}
