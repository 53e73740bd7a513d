namespace Engine;

/// <summary>How a shader pass samples textures between two mip levels.</summary>
public enum MipFilter
{
    /// <summary>Blends both.</summary>
    Linear,

    /// <summary>Takes the nearer one, at half the cost: for soft textures, in which the change of level can't be seen.</summary>
    Nearest,
}
