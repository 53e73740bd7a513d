/*
 * Records where its object has been and rebuilds a ribbon mesh from those points in every late
 * update. OnLateUpdate drops expired points, adds the current position and calls BuildRibbon,
 * which also has to follow the points' ages and the camera. The points are in world space, hence
 * the identity transform.
 */
namespace Engine;

/// <summary>A ribbon that a moving object leaves behind: smoke of a missile, light of a blade. It faces the main camera.</summary>
public sealed class Trail : Renderer
{
    /// <summary>Whether it grows. Existing segments fade either way.</summary>
    public bool Emits = true;

    /// <summary>How long each segment stays, in seconds.</summary>
    public float Lifetime = 0.5f;

    public float StartWidth = 0.2f;
    public float EndWidth;
    public Color StartColor = Color.White;
    public Color EndColor = Color.White.WithAlpha(0);

    private readonly Mesh ribbon = new() { Name = "trail" };
    /// <summary>
    /// Oldest first, as points are only appended; so the expired ones are at the front.
    /// </summary>
    private readonly List<(Vector3 Position, float Born)> points = [];

    public override BoundingBox WorldBounds => ribbon.Bounds;

    internal override Vector3 SortPoint(in BoundingBox bounds) => Owner.Position;

    protected internal override Mesh? RenderMesh => ribbon;

    protected override Matrix RenderTransform => Matrix.Identity;

    /// <summary>Removes all segments.</summary>
    public void Clear()
    {
        points.Clear();
        ribbon.Clear();
        ribbon.ComputeBounds();
    }

    protected internal override void OnLateUpdate()
    {
        int expired = 0;
        while (expired < points.Count && Clock.Seconds - points[expired].Born >= Lifetime)
            expired++;
        points.RemoveRange(0, expired);
        // An object at rest adds no further point while its last one lives, as two equal positions
        // would give no direction.
        if (Emits && (points.Count == 0 || points[^1].Position != Owner.Position))
            points.Add((Owner.Position, Clock.Seconds));
        BuildRibbon();
    }

    protected internal override void OnDisabled() => Clear();

    /// <summary>Two vertices per point, with width and alpha by its age.</summary>
    private void BuildRibbon()
    {
        ribbon.Clear();
        Vector3 eye = Camera.Main?.Owner.Position ?? default;
        for (int i = 0; i < points.Count; i++)
        {
            // Runs from the previous point to the next; the ends use themselves for the missing
            // neighbour.
            Vector3 direction = points[Math.Min(i + 1, points.Count - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            // With a lifetime of 0.5, a point 0.1 s old has age 0.2, and widths from 0.2 to 0 give
            // 0.16 there.
            float age = Math.Clamp((Clock.Seconds - points[i].Born) / Lifetime, 0, 1);
            Vector3 side = Vector3.Cross(direction, points[i].Position - eye).Normalized * (Maths.Lerp(StartWidth, EndWidth, age) / 2);
            AddVertex(points[i].Position - side, new(age, 0), age);
            AddVertex(points[i].Position + side, new(age, 1), age);
            if (i == 0)
                continue;
            int last = i * 2;
            // Two triangles join this pair of vertices to the previous one: for the second point
            // 0, 1, 3 and 0, 3, 2.
            foreach (int corner in (ReadOnlySpan<int>)[last - 2, last - 1, last + 1, last - 2, last + 1, last])
                ribbon.Indices.Add(corner);
        }
        ribbon.ComputeBounds();
    }

    /// <summary>
    /// The three lists must grow together, since one index addresses them all.
    /// </summary>
    private void AddVertex(Vector3 position, Vector2 uv, float age)
    {
        ribbon.Positions.Add(position);
        ribbon.Uvs.Add(uv);
        ribbon.Colors.Add(Color.Lerp(StartColor, EndColor, age));
    }
}
