namespace Qorlith;

/// <summary>
/// A patch of lamp light on the ground. It grows and fades as the lamp rises; its vertices carry the light's colour and
/// direction to the shader.
/// </summary>
public class PostEffectMaskLight : Component
{
    public Color LightColor = Color.White;

    /// <summary>Where it shines along the ground in x and z; y is its height.</summary>
    public Vector3 LightDir;

    /// <summary>The height at which it has faded out.</summary>
    public float LightRange;

    public float LightForce;

    private static readonly Vector3[] QuadCorners = [new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f), new(-0.5f, 0, -0.5f)];
    private static readonly Vector2[] QuadUvs = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)];
    private static readonly int[] QuadTriangles = [0, 1, 2, 0, 2, 3];

    private Vector3[] sourceVertices = [];
    private Mesh? mResult;
    private (Color Color, Vector3 Dir, float Range, float Force) applied;

    protected override void OnCreate()
    {
        if (Owner.Get<MeshRenderer>() is not { } renderer)
            return;
        Mesh? source = renderer.Mesh is { Positions.Count: > 0 } mesh ? mesh : null;
        sourceVertices = source is null ? QuadCorners : [.. source.Positions];
        mResult = renderer.Mesh = new Mesh { Name = "mask light" };
        mResult.Indices.AddRange(source is null ? QuadTriangles : source.Indices);
        mResult.Uvs.AddRange(source is null ? QuadUvs : source.Uvs);
        Rebuild(mResult);
    }

    protected override void OnUpdate()
    {
        bool isSame = LightColor == applied.Color && LightDir == applied.Dir && LightRange == applied.Range && LightForce == applied.Force;
        if (mResult is not null && !isSame)
            Rebuild(mResult);
    }

    protected override void OnDestroyed() => mResult?.Destroy();

    private void Rebuild(Mesh mesh)
    {
        applied = (LightColor, LightDir, LightRange, LightForce);
        Color color = LightColor.WithAlpha(LightForce * (1 - Math.Clamp(LightDir.Y / MathF.Max(LightRange, 0.01f), 0, 1)));
        Vector2 heading = new Vector2(LightDir.X, LightDir.Z).Normalized;
        mesh.Positions.Clear();
        mesh.Tangents.Clear();
        mesh.Colors.Clear();
        foreach (Vector3 vertex in sourceVertices)
        {
            Vector3 built = vertex * LightDir.Y;
            mesh.Positions.Add(built);
            mesh.Tangents.Add(new(LightDir.X, LightDir.Y, LightDir.Z, Vector2.Dot(new Vector2(built.X, built.Z).Normalized, heading)));
            mesh.Colors.Add(color);
        }
        mesh.ComputeBounds();
        mesh.MarkDirty(MeshBuffers.All);
    }
}
