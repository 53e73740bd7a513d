namespace Qorlith;

/// <summary>The last points of a way, in a ring, and the strip of quads through them.</summary>
public class PCTrail(PCTrailRendererData data)
{
    private readonly (Vector3 Position, float Born)[] ring = new (Vector3, float)[Math.Max(2, data.MaxPoints)];
    private int oldest;

    public int Count { get; private set; }

    /// <summary>A full ring drops its oldest point.</summary>
    public void Add(Vector3 position)
    {
        if (Count > 0 && At(Count - 1).Position == position)
            return;
        if (Count == ring.Length)
            DropOldest();
        At(Count++) = (position, GameTime.time);
    }

    public void DropExpired()
    {
        while (Count > 0 && AgeOf(0) >= 1)
            DropOldest();
    }

    /// <summary>Two vertices for each point, across the line of sight from the eye.</summary>
    public void AppendTo(Mesh mesh, Vector3 eye)
    {
        for (int i = 0; i < Count; i++)
        {
            Vector3 point = At(i).Position, way = At(Math.Min(i + 1, Count - 1)).Position - At(Math.Max(i - 1, 0)).Position;
            float age = AgeOf(i);
            Vector3 side = Vector3.Cross(way, point - eye).Normalized * (data.Width * (1 - age) / 2);
            Color color = data.Color.WithAlpha(data.Color.A * (1 - age));
            int first = mesh.Positions.Count;
            mesh.Positions.AddRange(point - side, point + side);
            mesh.Uvs.AddRange(new Vector2(age, 0), new Vector2(age, 1));
            mesh.Colors.AddRange(color, color);
            if (i > 0)
                mesh.Indices.AddRange(first - 2, first - 1, first + 1, first - 2, first + 1, first);
        }
    }

    private ref (Vector3 Position, float Born) At(int index) => ref ring[(oldest + index) % ring.Length];

    private float AgeOf(int index) => (GameTime.time - At(index).Born) / data.Lifetime;

    private void DropOldest() => (oldest, Count) = ((oldest + 1) % ring.Length, Count - 1);
}
