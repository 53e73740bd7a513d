using Engine;

namespace Qorlith;

/// <summary>One tree, bush or stone of the terrain's pattern.</summary>
[Serialized]
internal sealed class TerrainSpriteData
{
    /// <summary>The pattern index of its tile.</summary>
    public int posIndex;

    /// <summary>How many items its tile has, and which of them it is.</summary>
    public int count, localIndex;

    public Vector3 wPos;

    /// <summary>Added to the prototype's vertex colours; the shaders read green as a shade.</summary>
    public Color Color;

    public int prototypeIndex;
    public float scale;

    /// <summary>-1 once it has left its batch.</summary>
    public int ChunkIndex;
}
