/*
 * Computes the samples of notes for a set of ready-made voices, each a formula over time and
 * pitch. Play goes through the note sample by sample, calls Sound and applies the release;
 * Recording then mixes the array. The formulas combine oscillators and noise with two envelopes,
 * Attack for the beginning and Fall for the decay. No random generator is involved, so equal
 * arguments give equal samples, and Recording can reuse a note.
 */
namespace ContentTool.Sounds;

/// <summary>A synthesiser voice: a tone or a noise.</summary>
/// <param name="Fade">The release time in seconds.</param>
/// <param name="Sound">The sample at a time since the note's beginning, at a pitch in hertz.</param>
public sealed record Instrument(float Fade, Func<float, float, float> Sound)
{
    /// <summary>
    /// The table holds one cycle in this many steps and two more entries, since rounding can take
    /// Turn to index Steps itself, and it still reads the entry after that.
    /// </summary>
    private const int Steps = 2048;

    /// <summary>A tune asks for many millions of them.</summary>
    private static readonly float[] sines = [.. Enumerable.Range(0, Steps + 2).Select(static i => MathF.Sin(i * MathF.Tau / Steps))];

    public static readonly Instrument
        Harp = new(0.5f, static (time, pitch) => Attack(time, 0.004f) * (
            Fall(time, 2.6f) * Sine(time, pitch) + 0.42f * Fall(time, 4.5f) * Sine(time, pitch * 2)
            + 0.2f * Fall(time, 7) * Sine(time, pitch * 3.01f) + 0.1f * Fall(time, 11) * Sine(time, pitch * 4.02f))),
        Marimba = new(0.4f, static (time, pitch) => Attack(time, 0.002f) * (
            Fall(time, 6.5f) * Sine(time, pitch) + 0.3f * Fall(time, 24) * Sine(time, pitch * 3.93f) + 0.08f * Fall(time, 60) * Sine(time, pitch * 9.2f))),
        Bell = new(1, static (time, pitch) => Attack(time, 0.002f) * (
            Fall(time, 4) * Sine(time, pitch) + 0.35f * Fall(time, 6) * Sine(time, pitch * 2.76f) + 0.15f * Fall(time, 12) * Sine(time, pitch * 5.4f))),
        Flute = new(0.12f, static (time, pitch) =>
        {
            // The vibrato sets in after 0.2 s and is full at 0.6 s. Dividing by 32, the speed
            // inside the sine, makes 0.0035 the relative change in frequency, so the pitch sways
            // by 0.35 % either way.
            float waver = 0.0035f * MathF.Sin(time * 32) * Attack(time - 0.2f, 0.4f), turn = pitch * time + waver * pitch / 32;
            return Attack(time, 0.07f) * (0.8f * Turn(turn) + 0.2f * Turn(turn * 2) + 0.07f * Turn(turn * 3) + 0.025f * Noise(time, pitch * 3) * Fall(time, 5));
        }),
        Strings = new(0.45f, static (time, pitch) => Attack(time, 0.3f) * (Bowed(time, pitch * 0.9972f) + Bowed(time, pitch * 1.0031f)) / 2),
        Staccato = new(0.06f, static (time, pitch) => Attack(time, 0.012f) * Fall(time, 5.5f) * (Bowed(time, pitch * 0.998f) + Bowed(time, pitch * 1.002f))),
        Horn = new(0.16f, static (time, pitch) =>
        {
            // Each harmonic is bright * 0.78 times as strong as the one before. bright starts at
            // 0.35, peaks near 0.96 after 0.12 s and sinks towards 0.71, so the tone opens up and
            // then mellows.
            float bright = 0.35f + 0.65f * Attack(time, 0.12f) * (0.55f + 0.45f * Fall(time, 1.2f)), sum = 0, fraction = 1;
            for (int i = 1; i <= 7; i++, fraction *= bright * 0.78f)
                sum += fraction * Sine(time, pitch * i);
            return Attack(time, 0.045f) * sum * 0.6f;
        }),
        Bass = new(0.12f, static (time, pitch) => Attack(time, 0.008f) * Fall(time, 1.4f) * (
            Sine(time, pitch) + 0.45f * Sine(time, pitch * 2) * Fall(time, 3) + 0.15f * Sine(time, pitch * 3) * Fall(time, 6))),
        // Drums: their pitch is that of the skin.
        Drum = new(0.1f, static (time, pitch) => Fall(time, 9) * Turn(pitch * time + pitch * 0.05f * (1 - Fall(time, 30))) + 0.25f * Fall(time, 90) * Noise(time, 5000)),
        Snare = new(0.05f, static (time, pitch) => 0.6f * Fall(time, 22) * Noise(time, 9000) + 0.45f * Fall(time, 32) * Sine(time, pitch)),
        Shaker = new(0.03f, static (time, pitch) => Attack(time, 0.012f) * Fall(time, 38) * (Noise(time, pitch) - Noise(time + 0.00004f, pitch)));

    // Weapons and machines. The pitch of a rush is how bright its noise is.
    public static readonly Instrument
        Shot = new(0.08f, static (time, pitch) =>
            Fall(time, 55) * Noise(time, 11000) + 0.8f * Fall(time, 20) * Noise(time, pitch * 14) + 0.7f * Fall(time, 28) * Sine(time, pitch)),
        Blast = new(0.4f, static (time, pitch) => Attack(time, 0.003f) * (
            0.7f * Fall(time, 18) * Noise(time, 4200) + Fall(time, 5.5f) * Noise(time, pitch * 13) + Fall(time, 3.2f) * Noise(time, pitch * 4)
            + 0.9f * Fall(time, 6) * Turn(pitch * time + pitch * 0.08f * (1 - Fall(time, 16))))),
        Rush = new(0.3f, static (time, pitch) => Attack(time, 0.06f) * Fall(time, 1.6f) * (Noise(time, pitch) + 0.5f * Noise(time, pitch * 0.31f))),
        Whistle = new(0.05f, static (time, pitch) => Attack(time, 0.5f) * Turn(pitch * time * (1 - time * 0.36f))),
        Motor = new(0.1f, static (time, pitch) =>
            Attack(time, 0.1f) * (Bowed(time, pitch) + 0.5f * Noise(time, 900) * MathF.Max(0, Sine(time, pitch / 4))));

    /// <summary>The samples of a note.</summary>
    public float[] Play(float pitch, float length)
    {
        // The release comes on top of the held length: a Harp note held for 0.05 s takes about
        // 0.55 s.
        float[] samples = new float[(int)((length + Fade) * Recording.Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            // Squaring held bends the release into a curve: halfway through Fade it is 0.5, which
            // scales the sample by 0.25.
            float time = i / (float)Recording.Rate, held = time <= length ? 1 : 1 - (time - length) / Fade;
            samples[i] = Sound(time, pitch) * held * held;
        }
        return samples;
    }

    private static float Bowed(float time, float pitch)
    {
        // The weights of the six harmonics fall from 0.82 for the first to 0.07 for the sixth.
        float sum = 0;
        for (int i = 1; i <= 6; i++)
            sum += Sine(time, pitch * i) / (i * (1 + i * 0.22f));
        return sum;
    }

    private static float Sine(float time, float pitch) => Turn(time * pitch);

    /// <summary>The sine of a phase in cycles.</summary>
    private static float Turn(float turns)
    {
        // Only the fraction of the phase counts: 2.25 turns give 0.25 * 2048 = 512, where the sine
        // is 1. Floor brings negative phases into range as well.
        float at = (turns - MathF.Floor(turns)) * Steps;
        int step = (int)at;
        return sines[step] + (sines[step + 1] - sines[step]) * (at - step);
    }

    /// <summary>
    /// Rises in a straight line; a negative time gives 0, which Flute uses to delay its vibrato.
    /// </summary>
    private static float Attack(float time, float seconds) => Math.Clamp(time / seconds, 0, 1);

    /// <summary>
    /// Sinks to about 37 % after 1 / speed seconds, so a speed of 20 takes 0.05 s for it.
    /// </summary>
    private static float Fall(float time, float speed) => MathF.Exp(-time * speed);

    /// <summary>Deterministic noise at a given rate in hertz.</summary>
    private static float Noise(float time, float pace)
    {
        // Chance gives pace values a second, joined by straight lines, so a lower pace sounds
        // duller. At 3.25 the result is three quarters of value 3 and one quarter of value 4. The
        // time must not be negative, because of the cast to uint.
        float at = time * pace;
        uint step = (uint)at;
        return Chance(step) + (Chance(step + 1) - Chance(step)) * (at - step);

        static float Chance(uint value)
        {
            // Hashes the index, relying on multiplications that wrap around, and scales the result
            // to between -1 and 1. Index 0 stays 0 and so gives -1.
            value = (value ^ value >> 16) * 0x7feb352d;
            value = (value ^ value >> 15) * 0x846ca68b;
            return (value ^ value >> 16) / (float)uint.MaxValue * 2 - 1;
        }
    }
}
