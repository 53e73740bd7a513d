/*
 * Synthesises the short sounds of the interface and the victory fanfare as Ogg files. Each entry
 * in Make gives a length, a peak and a function that mixes notes into a new Recording; the local
 * Add runs it, then normalises, encodes and stores the result. AddForScreens does the same under
 * the prefix sfx2/. Rise supplies the ascending runs of reward and victory.
 */
namespace ContentTool.Sounds;

/// <summary>Short sounds: those of screens, and those that the client plays by itself.</summary>
public sealed class SoundRecipe : Recipe
{
    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        AddForScreens("click", 0.2f, 0.5f, static r => r
            .Add(Instrument.Marimba, 0, 880, 0.05f).Add(Instrument.Shaker, 0, 9000, 0.02f, 0.5f));
        AddForScreens("open", 0.5f, 0.45f, static r => r
            .Add(Instrument.Marimba, 0, 523, 0.2f, 0.8f, -0.2f).Add(Instrument.Marimba, 0.07f, 784, 0.3f, 1, 0.2f)
            .Add(Instrument.Shaker, 0, 5000, 0.1f, 0.4f));
        // Mirrors open: the pitch falls instead of rising, and the notes go from right to left.
        AddForScreens("close", 0.45f, 0.4f, static r => r
            .Add(Instrument.Marimba, 0, 698, 0.2f, 0.8f, 0.2f).Add(Instrument.Marimba, 0.07f, 466, 0.25f, 1, -0.2f));
        AddForScreens("confirm", 1, 0.5f, static r => r
            .Add(Instrument.Bell, 0, 784, 0.2f, 0.7f, -0.2f).Add(Instrument.Bell, 0.09f, 1175, 0.5f, 0.8f, 0.2f)
            .Add(Instrument.Harp, 0.09f, 587, 0.4f, 0.5f));
        AddForScreens("error", 0.45f, 0.5f, static r => r
            .Add(Instrument.Horn, 0, 175, 0.07f, 0.8f).Add(Instrument.Horn, 0.15f, 147, 0.12f)
            .Add(Instrument.Drum, 0.15f, 80, 0.1f, 0.5f));
        AddForScreens("building", 0.45f, 0.55f, static r => r
            .Add(Instrument.Drum, 0, 110, 0.15f).Add(Instrument.Marimba, 0.01f, 392, 0.2f, 0.7f)
            .Add(Instrument.Marimba, 0.05f, 587, 0.2f, 0.4f, 0.2f));
        AddForScreens("reward", 1.3f, 0.5f, static r => Rise(r, Instrument.Bell, 0.07f, 784, 988, 1175, 1568));
        Add("sfx/common/victory", 3.2f, 0.75f, static r =>
        {
            Rise(r, Instrument.Horn, 0.16f, 294, 392, 494);
            // The last note of the run starts at 0.32 s and is held until 0.64 s, so it leads into
            // this chord without a gap. Bells double each horn two octaves higher, such as 784 Hz
            // over 196 Hz.
            foreach (float pitch in (ReadOnlySpan<float>)[196, 294, 392, 494, 587])
                r.Add(Instrument.Horn, 0.55f, pitch, 1.5f, 0.6f).Add(Instrument.Bell, 0.55f, pitch * 4, 1.5f, 0.07f);
            // Volumes may exceed 1, since Finish scales the whole mix afterwards. Echo comes last
            // so that it covers everything.
            r.Add(Instrument.Drum, 0, 70, 0.3f).Add(Instrument.Drum, 0.55f, 60, 0.5f, 1.4f).Add(Instrument.Snare, 0.55f, 190, 0.2f, 0.6f).Echo(0.35f);
        });
        return made;

        // The chains return their Recording; the lambda drops it to fit the Action that Add takes.
        void AddForScreens(string name, float seconds, float peak, Func<Recording, Recording> play) => Add("sfx2/" + name, seconds, peak, r => play(r));

        void Add(string name, float seconds, float peak, Action<Recording> play)
        {
            var recording = new Recording(seconds);
            play(recording);
            made.Add("sound/" + name, ".ogg", OggFile.Write(recording.Finish(peak)));
        }
    }

    private static Recording Rise(Recording recording, Instrument instrument, float step, params ReadOnlySpan<float> pitches)
    {
        // Notes start one step apart but are held for two, so neighbours overlap: those of reward
        // start at 0, 0.07, 0.14 and 0.21 s and are held for 0.14 s each.
        for (int i = 0; i < pitches.Length; i++)
            recording.Add(instrument, i * step, pitches[i], step * 2, 0.7f);
        return recording;
    }
}
