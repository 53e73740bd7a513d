/*
 * Synthesises the sounds of battle as stereo Ogg files, each from a few instrument notes. Make
 * lists the sounds, and its local Add gives each lambda an empty Recording of the stated seconds
 * to mix into, normalises the result to 0.8, encodes it and stores it. Salvo supplies the series
 * of blasts for the collapse and the barrage.
 */
namespace ContentTool.Sounds;

/// <summary>Shots, engines and explosions, as the table of unit sounds names them.</summary>
public sealed class BattleSoundRecipe : Recipe
{
    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        Add("rifle", 0.3f, static r => r.Add(Instrument.Shot, 0, 170, 0.2f).Echo(0.15f));
        Add("machine_gun", 0.24f, static r => r.Add(Instrument.Shot, 0, 120, 0.1f).Add(Instrument.Shot, 0.11f, 112, 0.1f, 0.8f));
        Add("cannon", 0.9f, static r => r.Add(Instrument.Shot, 0, 70, 0.3f).Add(Instrument.Blast, 0, 62, 0.5f, 0.9f).Echo(0.25f));
        Add("rocket", 0.7f, static r => r.Add(Instrument.Drum, 0, 95, 0.15f, 0.7f).Add(Instrument.Rush, 0.02f, 3800, 0.3f));
        Add("flame", 0.9f, static r => r.Add(Instrument.Rush, 0, 700, 0.55f).Add(Instrument.Rush, 0.03f, 2600, 0.5f, 0.35f));
        Add("heal", 0.5f, static r => r.Add(Instrument.Harp, 0, 880, 0.05f).Add(Instrument.Harp, 0.07f, 1319, 0.1f, 0.7f));
        Add("reload", 0.4f, static r => r.Add(Instrument.Snare, 0, 900, 0.02f, 0.7f).Add(Instrument.Snare, 0.22f, 620, 0.03f));
        Add("ricochet", 0.25f, static r => r.Add(Instrument.Snare, 0, 1400, 0.03f).Add(Instrument.Marimba, 0, 2100, 0.02f, 0.3f));
        Add("fall", 0.4f, static r => r.Add(Instrument.Drum, 0, 85, 0.12f).Add(Instrument.Drum, 0.13f, 70, 0.12f, 0.5f));
        Add("drop", 0.3f, static r => r.Add(Instrument.Drum, 0, 105, 0.12f).Add(Instrument.Shaker, 0.02f, 4000, 0.1f, 0.6f));
        Add("drop_heavy", 0.6f, static r => r.Add(Instrument.Drum, 0, 52, 0.4f).Add(Instrument.Snare, 0.02f, 240, 0.15f, 0.5f));
        // Held for 1.1 s and released in 0.1 s, the note just fills the 1.2 s; a longer one would
        // be cut at the end of the buffer.
        Add("engine", 1.2f, static r => r.Add(Instrument.Motor, 0, 46, 1.1f));
        Add("blast", 1, static r => r.Add(Instrument.Blast, 0, 72, 0.6f).Echo(0.2f));
        Add("blast_big", 1.6f, static r => r.Add(Instrument.Blast, 0, 46, 1).Add(Instrument.Blast, 0.16f, 60, 0.8f, 0.6f).Echo(0.3f));
        // Salvo has already applied its echo, so the rush added afterwards stays dry.
        Add("collapse", 2.2f, static r => Salvo(r, 0, 0.22f, 4).Add(Instrument.Rush, 0.4f, 380, 1.2f, 0.6f));
        // The whistle is held for 0.75 s and released in 0.05 s, so it ends as the first blast
        // starts at 0.8 s. Being mixed in before Salvo, it gets the echo too.
        Add("barrage", 3, static r => Salvo(r.Add(Instrument.Whistle, 0, 1900, 0.75f, 0.25f), 0.8f, 0.5f, 3));
        return made;

        void Add(string name, float seconds, Func<Recording, Recording> play) =>
            made.Add("sound/sfx/unit/" + name, ".ogg", OggFile.Write(play(new Recording(seconds)).Finish(0.8f)));
    }

    private static Recording Salvo(Recording recording, float start, float step, int count)
    {
        // Pitch and side alternate while the volume drops by 0.15 a blast: 44 Hz at volume 1 on
        // the left, then 58 Hz at 0.85 on the right. The volume stays above 0 for up to seven
        // blasts.
        for (int i = 0; i < count; i++)
            recording.Add(Instrument.Blast, start + i * step, 44 + i % 2 * 14, 0.9f, 1 - i * 0.15f, i % 2 * 0.5f - 0.25f);
        return recording.Echo(0.3f);
    }
}
