namespace Qorlith;

/// <summary>A kind of decoration, edge piece or obstacle. Each gets a batch.</summary>
[Serialized]
public sealed class TerrainSpriteMesh
{
    public Mesh? mesh;
    public Material? mat;
    public float size = 1;

    /// <summary>Whether it is drawn into the shadow map.</summary>
    public bool castShadow;

    /// <summary>The most copies and vertices of its batch; below 0 the world's defaults count.</summary>
    public int maxNumInChunk = -1, maxVCount = -1;
}
