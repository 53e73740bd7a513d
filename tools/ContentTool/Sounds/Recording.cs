namespace ContentTool.Sounds;

/// <summary>A sample buffer: notes are mixed into it, anywhere and in any order.</summary>
/// <param name="loops">Tails beyond the end wrap around to the start, so that it loops seamlessly.</param>
public sealed class Recording(float seconds, bool loops = false)
{
    public const int Rate = 44100;

    private readonly float[] left = new float[(int)(seconds * Rate)], right = new float[(int)(seconds * Rate)];
    private readonly Dictionary<(Instrument, float Pitch, float Length), float[]> notes = [];

    public ReadOnlySpan<float> Left => left;
    public ReadOnlySpan<float> Right => right;

    /// <param name="at">When it begins, in seconds.</param>
    /// <param name="pitch">In hertz.</param>
    /// <param name="length">How long it is held.</param>
    /// <param name="side">The pan, from -1 (left) to 1 (right).</param>
    public Recording Add(Instrument instrument, float at, float pitch, float length, float volume = 1, float side = 0)
    {
        // Music repeats itself.
        if (!notes.TryGetValue((instrument, pitch, length), out float[]? note))
            notes[(instrument, pitch, length)] = note = instrument.Play(pitch, length);
        float toLeft = volume * MathF.Sqrt((1 - side) / 2), toRight = volume * MathF.Sqrt((1 + side) / 2);
        int place = (int)(at * Rate);
        foreach (float sample in note)
        {
            if (place >= left.Length)
            {
                if (!loops)
                    break;
                place = 0;
            }
            left[place] += sample * toLeft;
            right[place++] += sample * toRight;
        }
        return this;
    }

    public Recording Add(Recording other)
    {
        for (int i = 0; i < left.Length; i++)
        {
            left[i] += other.left[i];
            right[i] += other.right[i];
        }
        return this;
    }

    /// <summary>Adds reverb.</summary>
    public Recording Echo(float strength)
    {
        Echo(left, strength, [1557, 1617, 1491, 1422]);
        Echo(right, strength, [1580, 1640, 1514, 1445]);
        return this;
    }

    /// <summary>Normalises it; what doesn't loop fades out.</summary>
    public Recording Finish(float peak)
    {
        const int End = Rate / 50;
        float loudest = 1e-9f;
        for (int i = 0; i < left.Length; i++)
            loudest = MathF.Max(loudest, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        for (int i = 0; i < left.Length; i++)
        {
            float volume = peak / loudest * (loops ? 1 : MathF.Min(1, (left.Length - i) / (float)End));
            (left[i], right[i]) = (left[i] * volume, right[i] * volume);
        }
        return this;
    }

    /// <summary>A channel's samples just before the start: in a loop its end, else silence.</summary>
    public float[] Before(int samples, ReadOnlySpan<float> side) => loops ? side[^samples..].ToArray() : new float[samples];

    private void Echo(float[] samples, float strength, int[] delays)
    {
        const float ThrownBack = 0.78f, Muffled = 0.35f;
        float[] room = new float[samples.Length];
        foreach (int delay in delays)
        {
            float[] wall = new float[delay];
            float dull = 0;
            // In a loop the end's reverb carries over into the start.
            for (int round = loops ? 0 : 1; round < 2; round++)
            {
                for (int i = 0; i < samples.Length; i++)
                {
                    ref float back = ref wall[i % delay];
                    float heard = back;
                    dull = heard + (dull - heard) * Muffled;
                    back = samples[i] + dull * ThrownBack;
                    if (round == 1)
                        room[i] += heard;
                }
            }
        }
        for (int i = 0; i < samples.Length; i++)
            samples[i] += room[i] * strength / delays.Length;
    }
}
