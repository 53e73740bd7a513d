using ContentTool.Pictures;
using Engine;

namespace ContentTool.Map;

/// <summary>
/// The map's shaders take paint from a texture, because its batches have other uses for vertex colours. This texture holds
/// every hue as a ramp from black to its brightest, so any model can point into it, baked shade included.
/// </summary>
public static class MapPalette
{
    /// <summary>The id of the texture.</summary>
    public const string Texture = "WorldTerrain/palette";

    /// <summary>Steps of a hue's two weaker channels.</summary>
    private const int Levels = 64;

    /// <summary>Black twice, then the hue twice: the outer rows keep the filter away from the next ramp.</summary>
    private const int RampRows = 4;

    private const int Height = 3 * Levels * RampRows;

    /// <summary>
    /// Turns a model's vertex colours into texture coordinates, and makes them white. Brightness may vary across a face; its
    /// hue is that of its first vertex.
    /// </summary>
    public static Mesh Apply(Mesh mesh)
    {
        var hues = new (int Column, int Ramp)?[mesh.Positions.Count];
        for (int i = 0; i < mesh.Indices.Count; i += 3)
        {
            (int a, int b, int c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
            hues[a] = hues[b] = hues[c] = hues[a] ?? hues[b] ?? hues[c] ?? HueOf(mesh.Colors[a]);
        }
        mesh.Uvs.Clear();
        for (int i = 0; i < hues.Length; i++)
        {
            (int column, int ramp) = hues[i] ?? default;
            float brightness = MathF.Min(Brightest(mesh.Colors[i]), 1);
            mesh.Uvs.Add(new((column + 0.5f) / Levels, (ramp * RampRows + 1.5f + brightness) / Height));
            mesh.Colors[i] = Color.White;
        }
        return mesh;
    }

    public static Canvas Draw()
    {
        var canvas = new Canvas(Levels, Height);
        for (int row = 0; row < Height; row++)
        {
            for (int column = 0; column < Levels; column++)
                canvas[column, row] = row % RampRows < RampRows / 2 ? Color.Black : HueAt(column, row / RampRows);
        }
        return canvas;
    }

    private static float Brightest(Color color) => MathF.Max(color.R, MathF.Max(color.G, color.B));

    private static (int Column, int Ramp) HueOf(Color color)
    {
        float most = Brightest(color);
        (int strongest, float first, float second) =
            most == color.R ? (0, color.G, color.B) : most == color.G ? (1, color.R, color.B) : (2, color.R, color.G);
        return (Level(first), strongest * Levels + Level(second));

        int Level(float channel) => most > 0 ? Maths.Round(channel / most * (Levels - 1)) : 0;
    }

    private static Color HueAt(int column, int ramp)
    {
        float first = column / (Levels - 1f), second = ramp % Levels / (Levels - 1f);
        return (ramp / Levels) switch
        {
            0 => new(1, first, second),
            1 => new(first, 1, second),
            _ => new(first, second, 1),
        };
    }
}
