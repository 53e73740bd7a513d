/*
 * Sets its object's sound source to each interpolated volume; without a source, it reads 0 and
 * drops writes.
 */
namespace Engine;

/// <summary>Makes a sound louder or softer.</summary>
public sealed class VolumeTween : FloatTween
{
    public override float Value
    {
        get => Get<SoundSource>()?.Volume ?? 0;
        set
        {
            if (Get<SoundSource>() is { } source)
                source.Volume = value;
        }
    }
}
