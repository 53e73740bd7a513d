namespace Qorlith;

/// <summary>What is seen of an ambient mover, or of one member of its column.</summary>
internal sealed class TrackModel
{
    private const string FadingShader = "tarsk/Obj/Transparent Toon Base VL";

    /// <summary>Its own copy.</summary>
    private readonly Material? material;

    public TrackModel(SceneObject template, SceneObject mover, Vector3 localPosition, QorTrackerInfo.TrackAssetInfo look)
    {
        Obj = template.Instantiate(mover);
        (Obj.LocalPosition, Obj.LocalRotation, Obj.LocalScale) = (localPosition, Quaternion.Identity, Vector3.One * look.Size);
        Anim = Obj.Get<ClipPlayer>();
        Renderer = Obj.GetInChildren<Renderer>();
        FirstBounds = Renderer?.WorldBounds ?? default;
        material = Renderer?.Material;
        if (Shader.Find(FadingShader) is { } shader)
            material?.Shader = shader;
        SetAlpha(look.EnableFadeInOut ? 0 : 1);
    }

    public SceneObject Obj { get; }
    public ClipPlayer? Anim { get; }
    public Renderer? Renderer { get; }

    /// <summary>Where it was when it was made.</summary>
    public BoundingBox FirstBounds { get; }

    public void SetAlpha(float alpha) => material?.Color = Color.White.WithAlpha(alpha);

    /// <summary>Fades to a clip at a random point of it, so that a column doesn't move in step.</summary>
    public void JoinClip(string name)
    {
        if (Anim?.State(name) is not { } state)
            return;
        Anim.CrossFade(name);
        state.Time = GameRandom.Range(0, MathF.Max(0, state.Length - 0.1f));
    }
}
