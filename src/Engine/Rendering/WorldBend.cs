namespace Engine;

/// <summary>
/// Lowers the land with the distance from a point, so that a flat map looks curved. It affects only rendering, and only shaders
/// that opt in through their header; <see cref="Displace"/> gives code a point's rendered position.
/// </summary>
public sealed class WorldBend : Component
{
    /// <summary>Makes the usual bends of a few units bend a map of a few hundred.</summary>
    private const float Scale = 0.001f;

    /// <summary>The centre of the bend; null for this component's own object.</summary>
    public SceneObject? Pivot;

    /// <summary>How strongly it bends along x; below 0 the land sinks.</summary>
    public float BendX, BendZ;

    /// <summary>How far from the pivot the bend begins.</summary>
    public float BiasX, BiasZ;

    /// <summary>The active one, or null.</summary>
    public static WorldBend? Current => Game.Rendering.Bend;

    /// <summary>Where a point is drawn. The shaders compute the same.</summary>
    public Vector3 Displace(Vector3 point)
    {
        Vector3 pivot = (Pivot == null ? Owner : Pivot).Position;
        return new(point.X, point.Y + Drop(point.X - pivot.X, BendX, BiasX) + Drop(point.Z - pivot.Z, BendZ, BiasZ), point.Z);
    }

    /// <summary>A box around wherever the points of a box are drawn, and around the box itself.</summary>
    internal BoundingBox Sweep(in BoundingBox box)
    {
        Vector3 offset = box.Center - (Pivot == null ? Owner : Pivot).Position;
        // The bend is strongest at the far end on each axis.
        float alongX = Drop(MathF.Abs(offset.X) + box.HalfExtents.X, BendX, BiasX);
        float alongZ = Drop(MathF.Abs(offset.Z) + box.HalfExtents.Z, BendZ, BiasZ);
        float shift = (alongX + alongZ) / 2, growth = (MathF.Abs(alongX) + MathF.Abs(alongZ)) / 2;
        return new(box.Center + Vector3.Up * shift, box.HalfExtents + Vector3.Up * growth);
    }

    internal static void Publish(WorldBend? bend, Uniforms uniforms)
    {
        Vector3 pivot = bend is null ? default : (bend.Pivot == null ? bend.Owner : bend.Pivot).Position;
        uniforms.Set("_BendPivot", new Vector4(pivot.X, pivot.Y, pivot.Z, 0));
        uniforms.Set("_Bend", bend is null ? default : new Vector4(bend.BendX * Scale, bend.BiasX, bend.BendZ * Scale, bend.BiasZ));
    }

    internal override void Register() => Game.Rendering.Bend = this;

    internal override void Unregister()
    {
        if (ReferenceEquals(Game.Rendering.Bend, this))
            Game.Rendering.Bend = null;
    }

    private static float Drop(float distance, float bend, float bias)
    {
        float beyond = MathF.Max(MathF.Abs(distance) - bias, 0);
        return bend * Scale * beyond * beyond;
    }
}
