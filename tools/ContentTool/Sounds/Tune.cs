namespace ContentTool.Sounds;

/// <summary>
/// Music from notes. A melody is written in steps of half a beat: "E5 - G5 . |" is a note that is held for two steps, another
/// one, and a rest; bar lines are ignored. Chords are written by name, one a bar or two with a "/" between them.
/// </summary>
/// <param name="pace">Beats a minute; a bar has four.</param>
public sealed class Tune(int bars, float pace)
{
    private const int StepsInBar = 8;

    private readonly float step = 30 / pace;
    private readonly List<Action<Recording>> parts = [];

    /// <param name="from">The bar in which it begins, from 0.</param>
    /// <param name="shift">The transposition in semitones.</param>
    public Tune Play(Instrument instrument, int from, float volume, float side, string notes, int shift = 0)
    {
        string[] steps = notes.Split((char[])[' ', '|', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        if (steps.Length % StepsInBar != 0)
            throw new ArgumentException($"A bar has {StepsInBar} steps, but these notes have {steps.Length}: {notes.Trim()}");
        parts.Add(recording =>
        {
            for (int i = 0; i < steps.Length; i++)
            {
                if (steps[i] is "-" or ".")
                    continue;
                int length = steps.Skip(i + 1).TakeWhile(static next => next == "-").Count() + 1;
                recording.Add(instrument, (from * StepsInBar + i) * step, Pitch(Note.Parse(steps[i]) + shift), length * step * 0.95f, volume, side);
            }
        });
        return this;
    }

    /// <summary>Plays chords as arpeggios.</summary>
    /// <param name="pattern">For each step of a bar the chord's tone, from 0, the lowest; those from 3 on lie an octave higher; -1 is a rest.</param>
    /// <param name="octave">In which the lowest tone lies.</param>
    public Tune Break(Instrument instrument, int from, float volume, float side, string chords, int octave, params int[] pattern) =>
        EachChord(chords, (recording, at, chord, first, steps) =>
    {
        for (int i = 0; i < steps; i++)
        {
            int tone = pattern[(first + i) % pattern.Length];
            if (tone >= 0)
                recording.Add(instrument, (from * StepsInBar + at + i) * step, Pitch(chord[tone % 3] + (octave + tone / 3) * 12), step * 0.95f, volume, side);
        }
    });

    /// <summary>Plays the tones of chords together.</summary>
    public Tune Hold(Instrument instrument, int from, float volume, string chords, int octave) => EachChord(chords, (recording, at, chord, _, steps) =>
    {
        for (int i = 0; i < chord.Length; i++)
            recording.Add(instrument, (from * StepsInBar + at) * step, Pitch(chord[i] + octave * 12), steps * step, volume, (i - 1) * 0.5f);
    });

    /// <summary>Beats a drum.</summary>
    /// <param name="rhythm">A character for each step of a bar: "x", "X" louder, "." none. It goes on over all bars.</param>
    public Tune Beat(Instrument drum, int from, int until, float volume, float side, float pitch, string rhythm)
    {
        parts.Add(recording =>
        {
            for (int i = from * StepsInBar; i < until * StepsInBar; i++)
            {
                char beat = rhythm[i % rhythm.Length];
                if (beat != '.')
                    recording.Add(drum, i * step, pitch, step, beat == 'X' ? volume : volume * 0.55f, side);
            }
        });
        return this;
    }

    public Recording Record()
    {
        float seconds = bars * StepsInBar * step;
        var recordings = new Recording[parts.Count];
        Parallel.For(0, recordings.Length, i => parts[i](recordings[i] = new(seconds, loops: true)));
        var all = new Recording(seconds, loops: true);
        foreach (Recording recording in recordings)
            all.Add(recording);
        return all;
    }

    private Tune EachChord(string chords, Action<Recording, int, int[], int, int> play)
    {
        parts.Add(recording =>
        {
            int at = 0;
            foreach (string bar in chords.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                string[] names = bar.Split('/');
                for (int i = 0; i < names.Length; i++, at += StepsInBar / names.Length)
                    play(recording, at, Note.Chord(names[i]), i * StepsInBar / names.Length, StepsInBar / names.Length);
            }
        });
        return this;
    }

    private static float Pitch(int halfTones) => 440 * MathF.Pow(2, (halfTones - 57) / 12f);
}
