namespace Qorlith;

/// <summary>
/// Authoring: orders objects as a k-d tree. The middle of each range splits it, along x at the root and alternating below.
/// </summary>
internal static class ObjectTree
{
    public static void Build(Span<WorldObject> objects, int dim = 0)
    {
        if (objects.Length < 2)
            return;
        int middle = (objects.Length - 1) / 2;
        Select(objects, middle, dim);
        Build(objects[..middle], 1 - dim);
        Build(objects[(middle + 1)..], 1 - dim);
    }

    /// <summary>Brings the object of a rank to that place, with the smaller ones before it.</summary>
    private static void Select(Span<WorldObject> objects, int rank, int dim)
    {
        int left = 0, right = objects.Length - 1;
        while (left < right)
        {
            int pivot = left + Partition(objects[left..(right + 1)], dim);
            if (pivot == rank)
                return;
            (left, right) = pivot < rank ? (pivot + 1, right) : (left, pivot - 1);
        }
    }

    private static int Partition(Span<WorldObject> objects, int dim)
    {
        int last = objects.Length - 1, store = 0;
        if (objects.Length > 2)
            Swap(objects, last / 2, last);
        for (int i = 0; i < last; i++)
        {
            if (objects[i].SmallerThan(objects[last], dim))
                Swap(objects, i, store++);
        }
        Swap(objects, store, last);
        return store;
    }

    private static void Swap(Span<WorldObject> objects, int a, int b) => (objects[a], objects[b]) = (objects[b], objects[a]);
}
