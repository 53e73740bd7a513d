namespace Engine;

/// <summary>
/// A mesh's sort key for one camera: by render queue, then grouped for batching or, from <see cref="FirstSortedByDistance"/> on,
/// back to front. The sort is stable.
/// </summary>
internal readonly struct DrawOrder : IComparable<DrawOrder>
{
    public const int FirstSortedByDistance = 2500;

    private readonly ulong key;

    public DrawOrder(int index, int queue, Material material, Mesh mesh)
    {
        Index = index;
        key = Queue(queue) | (ulong)(material.InstanceId & 0xFFFFFF) << 24 | (uint)(mesh.InstanceId & 0xFFFFFF);
    }

    public DrawOrder(int index, int queue, int sortingOrder, float distance)
    {
        Index = index;
        // The bits of floats rise with their value, except that those of negative ones fall and come after the others.
        uint bits = BitConverter.SingleToUInt32Bits(distance);
        uint near = (bits & 0x80000000) != 0 ? bits : ~bits & 0x7FFFFFFF;
        key = Queue(queue) | (ulong)(ushort)(Math.Clamp(sortingOrder, short.MinValue, short.MaxValue) - short.MinValue) << 32 | near;
    }

    /// <summary>The index of the mesh being sorted.</summary>
    public int Index { get; }

    public bool IsSortedByDistance => key >= Queue(FirstSortedByDistance);

    public int CompareTo(DrawOrder other) => key == other.key ? Index.CompareTo(other.Index) : key.CompareTo(other.key);

    private static ulong Queue(int queue) => (ulong)Math.Clamp(queue, 0, ushort.MaxValue) << 48;
}
