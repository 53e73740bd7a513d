using ContentTool.Models;
using Engine;

namespace ContentTool.Map;

/// <summary>Trees and stones for the map. They are seen by the hundred, so each has as few faces as its silhouette needs.</summary>
public static class Nature
{
    public static readonly Color Stone = new(0.61f, 0.61f, 0.57f);

    /// <summary>About 10 high.</summary>
    public static void Fir(Sculptor s, Color color)
    {
        for (int tier = 0; tier < 3; tier++)
        {
            Vector3[] rim = Ring(5, 3.3f - tier * 0.8f, 0.5f + tier * 2.6f, tier * 0.6f);
            Cap(s, color.Lit(0.86f + tier * 0.13f), rim, new(0, 5.6f + tier * 2.2f, 0));
        }
    }

    /// <summary>About 9 high.</summary>
    public static void Broad(Sculptor s, Color color)
    {
        Cap(s, Paint.DarkWood, Ring(3, 0.75f, -0.5f, 0), new(0, 5, 0));
        Vector3[] waist = Ring(6, 3.8f, 3.9f, 0), high = Ring(6, 3, 6.9f, 0.5f);
        Cap(s, color.Lit(0.85f), [.. waist.Reverse()], new(0, 1.3f, 0));
        Band(s, color, waist, high);
        Cap(s, color.Lit(1.08f), high, new(0.3f, 8.7f, 0));
    }

    /// <summary>About 2 high.</summary>
    public static void Bush(Sculptor s, Color color)
    {
        Vector3[] shoulder = Ring(5, 1.45f, 1.3f, 0.5f);
        Band(s, color, Ring(5, 1.8f, -0.25f, 0), shoulder);
        Cap(s, color.Lit(1.06f), shoulder, new(0, 2.1f, 0));
    }

    /// <summary>About 2 high.</summary>
    public static void Boulder(Sculptor s, Color color, Random random)
    {
        Vector3[] foot = Ring(5, 2, -0.3f, 0), shoulder = Ring(5, 1.4f, 1.4f, 0.5f);
        for (int i = 0; i < foot.Length; i++)
        {
            foot[i] *= random.Between(0.8f, 1.25f);
            shoulder[i] *= random.Between(0.75f, 1.2f);
        }
        Band(s, color, foot, shoulder);
        Cap(s, color.Lit(1.06f), shoulder, new(0.2f, 2, 0));
    }

    /// <summary>Points around the y axis, rotated by a fraction of the step between two.</summary>
    public static Vector3[] Ring(int count, float radius, float height, float turn) =>
    [
        .. Enumerable.Range(0, count).Select(i => (i + turn) * MathF.Tau / count)
            .Select(angle => new Vector3(radius * MathF.Cos(angle), height, radius * MathF.Sin(angle))),
    ];

    /// <summary>Triangles between two rings of equally many points.</summary>
    public static void Band(Sculptor s, Color color, Vector3[] low, Vector3[] high)
    {
        for (int i = 0; i < low.Length; i++)
        {
            int next = (i + 1) % low.Length;
            s.Face(color, low[i], high[i], low[next]).Face(color, low[next], high[i], high[next]);
        }
    }

    /// <summary>Triangles from a ring to a point that they face.</summary>
    public static void Cap(Sculptor s, Color color, Vector3[] rim, Vector3 tip)
    {
        for (int i = 0; i < rim.Length; i++)
            s.Face(color, rim[i], tip, rim[(i + 1) % rim.Length]);
    }

    public static float Between(this Random random, float from, float to) => from + (to - from) * random.NextSingle();
}
