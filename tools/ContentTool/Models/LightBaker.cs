using Engine;

namespace ContentTool.Models;

/// <summary>
/// Bakes the lighting of a static scene: the sun's shadows, and ambient occlusion from the sky. It is stored in vertex
/// colours and ground textures, so soft shading costs nothing at run time.
/// </summary>
public sealed class LightBaker
{
    private const int SkyParts = 40;

    private readonly DepthMap sun;
    private readonly (Vector3 Towards, DepthMap Map)[] sky;

    /// <param name="sunlight">The direction of the sun's rays.</param>
    /// <param name="resolution">Texels across the area, for each sky direction; the sun gets four times as many.</param>
    public LightBaker(Vector3 sunlight, BoundingBox area, IReadOnlyCollection<Mesh> casters, int resolution = 512)
    {
        sky = new (Vector3, DepthMap)[SkyParts];
        DepthMap? sun = null;
        Parallel.For(-1, SkyParts, i =>
        {
            if (i < 0)
                sun = new(-sunlight, area, resolution * 4, casters);
            else
                sky[i] = (SkyPart(i), new(SkyPart(i), area, resolution, casters));
        });
        this.sun = sun!;
    }

    /// <summary>How much of the sun reaches a point, from 0 to 1.</summary>
    public float Sun(Vector3 point) => sun.Reaches(point, softness: 0.16f, bias: 0.12f);

    /// <summary>How much of the sky lights a face there, from 0 to 1.</summary>
    public float Sky(Vector3 point, Vector3 normal)
    {
        float seen = 0, all = 0;
        Vector3 from = point + normal * 0.25f;
        foreach ((Vector3 towards, DepthMap map) in sky)
        {
            // Upright walls see half of it; light bounced off the ground makes up for some of the rest.
            float weight = MathF.Max(0, Vector3.Dot(towards, normal) + 0.25f);
            all += weight;
            if (weight > 0 && map.IsOpen(from, bias: 0.25f))
                seen += weight;
        }
        return all > 0 ? seen / all : 1;
    }

    /// <summary>Bakes the lighting into a mesh's vertex colours.</summary>
    public void Shade(Mesh mesh)
    {
        // Vertices often lie inside other geometry, so the light is sampled on the face beside them.
        const float Inwards = 0.22f;
        var middles = new Vector3[mesh.Positions.Count];
        int[] triangles = new int[mesh.Positions.Count];
        for (int i = 0; i < mesh.Indices.Count; i += 3)
        {
            Vector3 middle = (mesh.Positions[mesh.Indices[i]] + mesh.Positions[mesh.Indices[i + 1]] + mesh.Positions[mesh.Indices[i + 2]]) / 3;
            for (int corner = i; corner < i + 3; corner++)
            {
                middles[mesh.Indices[corner]] += middle;
                triangles[mesh.Indices[corner]]++;
            }
        }
        for (int i = 0; i < mesh.Positions.Count; i++)
        {
            Vector3 at = Vector3.Lerp(mesh.Positions[i], middles[i] / Math.Max(1, triangles[i]), Inwards);
            mesh.Colors[i] = Shade(mesh.Colors[i], Sky(at, mesh.Normals[i]));
        }
    }

    /// <summary>A colour in the shade: it turns a little to blue.</summary>
    public static Color Shade(Color color, float sky)
    {
        float dark = 1 - sky;
        return color * new Color(1 - dark * 0.62f, 1 - dark * 0.58f, 1 - dark * 0.46f);
    }

    /// <summary>Directions spread evenly over the sky.</summary>
    private static Vector3 SkyPart(int i)
    {
        float height = (i + 0.7f) / SkyParts, around = i * 2.399963f, flat = MathF.Sqrt(1 - height * height);
        return new(flat * MathF.Cos(around), height, flat * MathF.Sin(around));
    }
}
