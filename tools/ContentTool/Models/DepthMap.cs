/*
 * Records, for each texel of a square seen from the light, how near to the light the closest
 * caster comes. The constructor sets up the view and draws all triangles; afterwards the map is
 * only read. See turns world points into map space for both drawing and lookups, so the two agree.
 * Depth grows towards the light, hence a larger stored value means something stands in between.
 */
using Engine;

namespace ContentTool.Models;

/// <summary>An orthographic shadow map of a scene, rasterised on the CPU.</summary>
public sealed class DepthMap
{
    private readonly Vector3 right, up, towards;
    private readonly Vector3 corner;
    private readonly float scale;
    private readonly int size;
    private readonly float[] depths;

    /// <param name="towards">The direction towards the light.</param>
    /// <param name="area">The bounds that it covers.</param>
    /// <param name="size">Its width and height in texels.</param>
    public DepthMap(Vector3 towards, BoundingBox area, int size, IEnumerable<Mesh> casters)
    {
        this.towards = towards.Normalized;
        this.size = size;
        // Up is almost parallel to a steep light, and their cross product would be too short to
        // give a reliable axis.
        right = Vector3.Cross(MathF.Abs(towards.Y) > 0.95f ? Vector3.Forward : Vector3.Up, this.towards).Normalized;
        up = Vector3.Cross(this.towards, right);
        // Half the box's diagonal, so the box fits from any direction. With a radius of 5 and 500
        // texels, the scale is 50 texels per unit.
        float radius = area.HalfExtents.Length;
        scale = size / (radius * 2);
        corner = area.Center - (right + up) * radius;
        depths = new float[size * size];
        // Lower than any caster, so texels where nothing is drawn count as open.
        Array.Fill(depths, float.MinValue);
        foreach (Mesh mesh in casters)
        {
            for (int i = 0; i < mesh.Indices.Count; i += 3)
                Draw(See(mesh.Positions[mesh.Indices[i]]), See(mesh.Positions[mesh.Indices[i + 1]]), See(mesh.Positions[mesh.Indices[i + 2]]));
        }
    }

    /// <summary>How much of the light reaches a point: from 0 to 1, in between at the edge of a shadow.</summary>
    /// <param name="softness">The filter's radius, in world units.</param>
    /// <param name="bias">The depth bias, in world units.</param>
    public float Reaches(Vector3 point, float softness, float bias)
    {
        const int Looks = 2;
        Vector3 at = See(point);
        // In texels: a softness of 0.16 at 50 texels per unit gives steps of 4, so the outermost
        // of the 25 looks lie 8 texels away.
        float open = 0, step = softness * scale / Looks;
        for (int y = -Looks; y <= Looks; y++)
        {
            // Each look is either open or blocked; 10 blocked ones of 25 give 0.6. The bias keeps
            // a surface from shadowing itself.
            for (int x = -Looks; x <= Looks; x++)
                open += DepthAt(at.X + x * step, at.Y + y * step) > at.Z + bias ? 0 : 1;
        }
        return open / ((Looks * 2 + 1) * (Looks * 2 + 1));
    }

    /// <summary>Whether a point is unoccluded.</summary>
    public bool IsOpen(Vector3 point, float bias)
    {
        Vector3 at = See(point);
        return DepthAt(at.X, at.Y) <= at.Z + bias;
    }

    private Vector3 See(Vector3 point)
    {
        // X and Y come out in texels, Z stays in world units, which is why biases are too.
        Vector3 from = point - corner;
        return new(Vector3.Dot(from, right) * scale, Vector3.Dot(from, up) * scale, Vector3.Dot(from, towards));
    }

    /// <summary>
    /// Outside the map nothing blocks the light. The test comes before the cast, which would round
    /// -0.5 to texel 0.
    /// </summary>
    private float DepthAt(float x, float y) =>
        x >= 0 && y >= 0 && x < size && y < size ? depths[(int)y * size + (int)x] : float.MinValue;

    private void Draw(Vector3 a, Vector3 b, Vector3 c)
    {
        // Twice the signed area. Dividing by it cancels the winding, so triangles cast shadows
        // whichever way they face; those seen edge-on are skipped, as they would divide by about
        // zero.
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
            return;
        int left = Math.Max(0, (int)Min(a.X, b.X, c.X)), last = Math.Min(size - 1, (int)Max(a.X, b.X, c.X));
        int low = Math.Max(0, (int)Min(a.Y, b.Y, c.Y)), high = Math.Min(size - 1, (int)Max(a.Y, b.Y, c.Y));
        for (int y = low; y <= high; y++)
        {
            for (int x = left; x <= last; x++)
            {
                float px = x + 0.5f, py = y + 0.5f;
                // The weights of b and c at the texel's centre; a has the rest. A negative one, or
                // a sum above 1, means outside.
                float v = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                float w = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                if (v < 0 || w < 0 || v + w > 1)
                    continue;
                ref float depth = ref depths[y * size + x];
                // Keeps the value nearest to the light, so the order of the casters doesn't
                // matter.
                depth = MathF.Max(depth, a.Z + v * (b.Z - a.Z) + w * (c.Z - a.Z));
            }
        }

        static float Min(float a, float b, float c) => MathF.Min(a, MathF.Min(b, c));
        static float Max(float a, float b, float c) => MathF.Max(a, MathF.Max(b, c));
    }
}
