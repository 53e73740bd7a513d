/// <summary>Clips the particles below it to the softly clipping panel beside it.</summary>
public class UIParticle : Component
{
    private const string ShaderName = "Vellum/Particles Additive Area Clip";
    private const float ClipInterval = 0.5f;

    private readonly List<ParticleEmitter> emitters = [];
    private Panel? panel;

    protected override void OnStart()
    {
        Panel found = Get<Panel>() ?? throw new ArgumentException($"{Owner.Path} has no panel that could clip its particles.");
        if (found.Clipping != ClipMode.Soft)
            throw new InvalidOperationException("Don't need to clip");
        // Set only after both checks, so a failed start leaves OnEnabled nothing to restart.
        panel = found;
        RunEvery(ClipInterval, Clip);
    }

    /// <summary>Routines end when their object is deactivated, as a pooled screen is.</summary>
    protected override void OnEnabled()
    {
        if (panel is null)
            return;
        // Stopped first, so that a routine still running isn't doubled by the new one.
        StopRoutines();
        RunEvery(ClipInterval, Clip);
    }

    private void Clip()
    {
        // Read anew on each run, so a panel that moves or is resized is followed within about half
        // a second. The two opposite corners become world points, because the shader gets them as
        // one vector: low x, low y, high x, high y.
        Rect region = panel!.ClipRegion;
        Vector3 low = Owner.ToWorldPoint(new(region.X, region.Y, 0)), high = Owner.ToWorldPoint(new(region.Right, region.Top, 0));
        emitters.Clear();
        Owner.GetAll(emitters);
        foreach (ParticleEmitter emitter in emitters)
        {
            if (emitter.Material is not { } material)
                continue;
            // Compared by name, so the shader is looked up and assigned only where it differs.
            if (material.Shader.Name != ShaderName)
                material.Shader = Shader.Find(ShaderName)!;
            material.Uniforms.Set("_Area", new Vector4(low.X, low.Y, high.X, high.Y));
        }
    }
}
