using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Ray casts and box sweeps against the active colliders.</summary>
public sealed class Physics
{
    private readonly List<Collider> colliders = [];

    /// <summary>The active colliders, unordered.</summary>
    internal ReadOnlySpan<Collider> Colliders => CollectionsMarshal.AsSpan(colliders);

    /// <summary>The nearest collider that the ray enters. One in which it begins doesn't count.</summary>
    /// <param name="layers">The mask of layers to test.</param>
    public RayHit? Raycast(Ray ray, float length = float.PositiveInfinity, int layers = Layers.All)
    {
        RayHit? nearest = null;
        foreach (Collider collider in colliders)
        {
            if (Hit(collider, ray, length, layers) is not { } hit)
                continue;
            nearest = hit;
            length = hit.Distance;
        }
        return nearest;
    }

    /// <summary>All colliders that the ray enters, nearest first.</summary>
    public RayHit[] RaycastAll(Ray ray, float length = float.PositiveInfinity, int layers = Layers.All)
    {
        var hits = new List<RayHit>();
        foreach (Collider collider in colliders)
        {
            if (Hit(collider, ray, length, layers) is { } hit)
                hits.Add(hit);
        }
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        return [.. hits];
    }

    /// <summary>
    /// The first collider that a moving box hits. One that it overlaps from the start is ignored: it is often the mover's own.
    /// Round shapes and meshes are tested by their bounding boxes.
    /// </summary>
    public RayHit? CastBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, Vector3 direction, float length, int layers = Layers.All)
    {
        var ray = new Ray(center, direction);
        var box = new OrientedBox(new BoundingBox(default, halfExtents), Matrix.FromTransform(center, rotation, Vector3.One));
        RayHit? nearest = null;
        foreach (Collider collider in colliders)
        {
            if (!Counts(collider, layers) ||
                box.Sweep(new OrientedBox(collider.LocalBounds, collider.Owner.LocalToWorld), ray.Direction, length) is not { } distance)
                continue;
            nearest = new(collider, distance, ray.At(distance));
            length = distance;
        }
        return nearest;
    }

    internal void Add(Collider collider)
    {
        colliders.Add(collider);
        collider.ListIndex = colliders.Count;
    }

    internal void Remove(Collider collider)
    {
        if (collider.ListIndex == 0)
            return;
        // Swap-remove: the last one fills the gap.
        Collider last = colliders[^1];
        colliders[collider.ListIndex - 1] = last;
        last.ListIndex = collider.ListIndex;
        colliders.RemoveAt(colliders.Count - 1);
        collider.ListIndex = 0;
    }

    private static bool Counts(Collider collider, int layers) => !collider.IsDestroyed && (layers & 1 << collider.Owner.Layer) != 0;

    private static RayHit? Hit(Collider collider, Ray ray, float length, int layers) =>
        Counts(collider, layers) && collider.MayHit(ray, length) && collider.Hit(ray) is { } distance && distance <= length
            ? new RayHit(collider, distance, ray.At(distance))
            : null;
}
