namespace Engine;

/// <summary>
/// An animation of objects' transforms and component properties. It stores evenly spaced samples, which are quick to look up and
/// to blend; <see cref="ClipBuilder"/> bakes them from keyframes.
/// </summary>
public sealed class Clip : Asset
{
    private readonly ClipTrack[] tracks;
    private readonly Vector4[] samples;
    private readonly int lastRow;

    /// <param name="length">In seconds.</param>
    /// <param name="tracks">What it animates.</param>
    /// <param name="samples">
    /// One row per sample time, with a value for every track. Quaternions in neighbouring rows lie in the same hemisphere, so
    /// they interpolate along the short arc.
    /// </param>
    public Clip(float length, ClipWrap wrap, ClipTrack[] tracks, Vector4[] samples)
    {
        if (tracks.Length == 0 || samples.Length == 0 || samples.Length % tracks.Length != 0)
            throw new ArgumentException($"{samples.Length} values make no whole rows for {tracks.Length} tracks.");
        (Length, Wrap, this.tracks, this.samples) = (length, wrap, tracks, samples);
        lastRow = samples.Length / tracks.Length - 1;
    }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>What it does at its end, unless the caller overrides it.</summary>
    public ClipWrap Wrap { get; }

    public ReadOnlySpan<ClipTrack> Tracks => tracks;

    public ReadOnlySpan<Vector4> Samples => samples;

    /// <summary>The rows before and after a time between 0 and the length, and the interpolation factor between them.</summary>
    internal void Find(float time, out ReadOnlySpan<Vector4> before, out ReadOnlySpan<Vector4> after, out float t)
    {
        float at = Length > 0 ? Math.Clamp(time / Length, 0, 1) * lastRow : 0;
        int row = Math.Min((int)at, Math.Max(0, lastRow - 1));
        t = at - row;
        before = samples.AsSpan(row * tracks.Length, tracks.Length);
        after = samples.AsSpan(Math.Min(row + 1, lastRow) * tracks.Length, tracks.Length);
    }
}
