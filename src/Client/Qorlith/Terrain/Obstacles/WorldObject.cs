using Engine;

namespace Qorlith;

/// <summary>An obstacle in the world's tree.</summary>
[Serialized]
internal record struct WorldObject
{
    /// <summary>Its kind: the type of fixed piece that shows it.</summary>
    public byte id;

    /// <summary>In tiles. The height is its extent along x, the width that along z.</summary>
    public byte width, height;

    /// <summary>Its centre, in object units.</summary>
    public short x, y;

    public WorldObject(byte id, byte width, byte height, short x, short y) =>
        (this.id, this.width, this.height, this.x, this.y) = (id, width, height, x, y);

    public readonly float worldX => x;
    public readonly float worldZ => y;

    /// <summary>Its position on axis 0 or 1.</summary>
    public readonly int At(int dim) => dim == 0 ? x : y;

    public readonly bool SmallerThan(WorldObject other, int dim) =>
        At(dim) != other.At(dim) ? At(dim) < other.At(dim) : At(1 - dim) < other.At(1 - dim);

    /// <summary>Touching counts.</summary>
    public readonly bool IsOverlapped(ReadOnlySpan<int> min, ReadOnlySpan<int> max, int tileSize)
    {
        int halfX = tileSize * height / 2, halfY = tileSize * width / 2;
        return x - halfX <= max[0] && x + halfX >= min[0] && y - halfY <= max[1] && y + halfY >= min[1];
    }
}
