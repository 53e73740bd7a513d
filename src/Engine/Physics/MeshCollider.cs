using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The triangles of a mesh, such as the ground of a level. Rays hit them from either side.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Defaults to the mesh that its object renders.</summary>
    public Mesh? Mesh;

    public override BoundingBox LocalBounds => Shape?.Bounds ?? default;

    private Mesh? Shape => Mesh ?? Owner.Get<MeshRenderer>()?.Mesh;

    internal override float? Hit(Ray ray)
    {
        if (Shape is not { } mesh)
            return null;
        Matrix toMesh = Owner.WorldToLocal;
        Vector3 from = toMesh.TransformPoint(ray.Origin), direction = toMesh.TransformDirection(ray.Direction);
        ReadOnlySpan<Vector3> points = CollectionsMarshal.AsSpan(mesh.Positions);
        ReadOnlySpan<int> indices = CollectionsMarshal.AsSpan(mesh.Indices);
        float nearest = float.PositiveInfinity;
        for (int i = 0; i + 2 < indices.Length; i += 3)
            nearest = MathF.Min(nearest, Enter(from, direction, points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]));
        return float.IsFinite(nearest) ? nearest : null;
    }

    /// <summary>Where a line intersects a triangle; infinity when it doesn't.</summary>
    private static float Enter(Vector3 from, Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 first = b - a, second = c - a, across = Vector3.Cross(direction, second);
        float size = Vector3.Dot(first, across);
        if (size == 0)
            return float.PositiveInfinity;
        Vector3 toStart = from - a;
        float u = Vector3.Dot(toStart, across) / size;
        Vector3 cross = Vector3.Cross(toStart, first);
        float v = Vector3.Dot(direction, cross) / size;
        float hit = Vector3.Dot(second, cross) / size;
        return u >= 0 && v >= 0 && u + v <= 1 && hit >= 0 ? hit : float.PositiveInfinity;
    }
}
