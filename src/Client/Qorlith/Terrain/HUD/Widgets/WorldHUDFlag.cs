namespace Qorlith;

/// <summary>A nation's flag. Each of its objects emits a particle that waves by running through its texture's frames.</summary>
public class WorldHUDFlag : WorldHUDWidget
{
    public SceneObject[] flags = [];

    [Serialized] private Material?[] _presetedPatterns = [];

    private int _type = -1;

    /// <summary>The preset in use; -2 after a material was given directly.</summary>
    public override int type
    {
        get => _type;
        set => UsePresetedPatterns(value);
    }

    public override Material? material
    {
        set
        {
            SetRendererMaterial(value);
            _type = -2;
        }
    }

    private ParticleEmitter[] Emitters => field ??= [.. flags.Select(static flag => flag.Get<ParticleEmitter>()!)];

    public override void EnableAnimation() => Animate(true);

    public override void DisableAnimation() => Animate(false);

    public void UsePresetedPatterns(int index) =>
        UsePreset(_presetedPatterns, index, ref _type, ShowPattern, "[WorldHUDFlag] There are no preseted patterns");

    /// <param name="material">Null hides the flag.</param>
    public void SetRendererMaterial(Material? material)
    {
        Owner.Active = material != null;
        if (material == null)
            return;
        foreach (ParticleEmitter emitter in Emitters)
            emitter.SharedMaterial = material;
    }

    private void ShowPattern(Material? pattern)
    {
        SetRendererMaterial(pattern);
        foreach (SceneObject flag in flags)
            flag.LocalScale = Vector3.One;
    }

    private void Animate(bool waves)
    {
        foreach (ParticleEmitter emitter in Emitters)
            emitter.Sheet.Enabled = waves;
    }
}
