/*
 * Composes three looping tracks and encodes each as an Ogg file. Make runs the tunes in parallel:
 * a method such as City only collects the parts of a Tune, Record mixes them into a looping
 * buffer, and Echo and Finish complete it for OggFile. The chord strings, the bars in which parts
 * begin and the length given to Tune must agree, since a note that starts past the end is put at
 * the very start of the loop.
 */
namespace ContentTool.Sounds;

/// <summary>Looping music.</summary>
public sealed class MusicRecipe : Recipe
{
    public override ContentFiles Make()
    {
        var made = new ContentFiles();
        Parallel.ForEach<(string, Func<Tune>)>([("city", City), ("world", World), ("battle1", Battle)], tune =>
        {
            // Players hear it all the time, below everything else.
            byte[] file = OggFile.Write(tune.Item2().Record().Echo(0.3f).Finish(0.42f));
            // The threads share made, so adding takes a lock; the slow synthesis and encoding stay
            // outside it.
            lock (made)
                made.Add("sound/music/" + tune.Item1, ".ogg", file);
        });
        return made;
    }

    /// <summary>A calm morning in a small town.</summary>
    private static Tune City()
    {
        // Eight bars each; F/G splits its bar into two chords of four steps.
        const string Verse = "C Am F G C Am F/G C", Bridge = "Am Em F C Dm G F G";
        // Eight bars of eight steps. Play throws when the number of steps isn't a multiple of
        // eight, but not when a single bar is too long and another too short.
        const string Melody = """
            E5 - - G5 - - E5 - | C5 - - D5 E5 - - - | F5 - E5 - D5 - C5 - | D5 - - - - - . G4
            E5 - - G5 - - C6 - | B5 - A5 - G5 - E5 - | F5 - A5 - G5 - D5 - | C5 - - - - - . .
            """;
        const string Answer = """
            A5 - - - C6 - B5 A5 | G5 - - - E5 - - - | F5 - - - A5 - G5 F5 | E5 - - - - - C5 D5
            F5 - - E5 D5 - - - | G5 - - F5 D5 - - - | C5 - D5 - F5 - A5 - | G5 - - - - - . .
            """;
        // A second voice to Melody with its notes on the same steps, so a change to the rhythm of
        // one needs the same in the other.
        const string Below = """
            C5 - - E5 - - C5 - | A4 - - B4 C5 - - - | A4 - C5 - A4 - A4 - | B4 - - - - - . G4
            C5 - - E5 - - G5 - | E5 - E5 - C5 - C5 - | A4 - C5 - B4 - B4 - | G4 - - - - - . .
            """;
        // Four sections of eight bars fill the 32 bars, which last 80 s at 96 beats a minute.
        string all = string.Join(' ', Verse, Verse, Bridge, Verse);
        // The numbers after the octave are the pattern, one for each step of a bar. For the chord
        // C in octave 3, tone 0 is C3, and tone 5 is the chord's third tone an octave higher, G4.
        return new Tune(32, 96)
            .Break(Instrument.Harp, 0, 0.34f, -0.35f, all, 3, 0, 2, 3, 4, 5, 4, 3, 2)
            .Break(Instrument.Marimba, 8, 0.13f, 0.5f, string.Join(' ', Verse, Bridge, Verse), 4, -1, 3, -1, 5, -1, 4, -1, 5)
            .Break(Instrument.Bass, 0, 0.42f, 0, all, 2, 0, -1, -1, -1, 2, -1, -1, 0)
            .Hold(Instrument.Strings, 0, 0.1f, all, 4)
            .Play(Instrument.Harp, 0, 0.3f, 0.3f, Melody)
            .Play(Instrument.Flute, 8, 0.3f, 0.15f, Melody)
            .Play(Instrument.Flute, 16, 0.3f, 0.15f, Answer)
            .Play(Instrument.Flute, 24, 0.3f, 0.15f, Melody)
            .Play(Instrument.Flute, 24, 0.17f, -0.3f, Below)
            .Play(Instrument.Bell, 24, 0.05f, 0.5f, Melody, shift: 12)
            .Beat(Instrument.Shaker, 8, 32, 0.12f, 0.4f, 12000, "x.X.x.Xx")
            .Beat(Instrument.Drum, 16, 32, 0.2f, 0, 62, "X.....x.");
    }

    /// <summary>Wide and slow, for the login and the world map.</summary>
    private static Tune World()
    {
        const string First = "Am F C G Am F G Am", Second = "F G C Am Dm Am F G";
        const string Call = """
            A4 - - - E5 - - - | F5 - - E5 C5 - - - | E5 - - - G4 - C5 - | D5 - - - - - . .
            A4 - - - E5 - - - | A5 - - G5 F5 - C5 - | D5 - - - B4 - G4 - | A4 - - - - - . .
            """;
        const string Reply = """
            A4 - C5 - F5 - - - | G5 - - F5 D5 - - - | E5 - - - G5 - E5 - | C5 - - - - - . .
            D5 - F5 - A5 - - - | E5 - - D5 C5 - - - | A4 - - - C5 - A4 - | B4 - - - - - . .
            """;
        string all = string.Join(' ', First, Second);
        // Shifted down an octave, the horn's opening A4 sounds as A3, 220 Hz. Call fills bars 0 to
        // 7 and Reply bars 8 to 15 of a loop of about 50.5 s.
        return new Tune(16, 76)
            .Break(Instrument.Harp, 0, 0.26f, -0.35f, all, 3, 0, 2, 3, 4, 3, 2, 3, 2)
            .Break(Instrument.Bass, 0, 0.4f, 0, all, 2, 0, -1, -1, -1, 0, -1, -1, -1)
            .Hold(Instrument.Strings, 0, 0.13f, all, 4)
            .Play(Instrument.Horn, 0, 0.24f, 0.15f, Call, shift: -12)
            .Play(Instrument.Flute, 8, 0.28f, 0.15f, Reply)
            .Play(Instrument.Horn, 8, 0.12f, -0.3f, Reply, shift: -12)
            .Beat(Instrument.Drum, 0, 16, 0.25f, 0, 52, "X......x");
    }

    /// <summary>Drums and horns: it drives on, but can be heard for a long time.</summary>
    private static Tune Battle()
    {
        const string First = "Dm Dm Bb C Dm F C A", Second = "Bb C Dm Dm Gm Dm Bb/C A";
        const string Call = """
            D4 - - - A4 - - - | G4 - F4 - E4 - D4 - | F4 - - - D4 - F4 - | G4 - - - - - . .
            A4 - - - D5 - - - | C5 - A4 - F4 - A4 - | G4 - - E4 C4 - E4 - | A4 - - - - - . .
            """;
        // Lies over the chords of Second: the C#5 in the last bar is the major third of its A.
        const string Reply = """
            Bb4 - - A4 Bb4 - D5 - | C5 - - Bb4 C5 - E5 - | D5 - - - - - A4 - | F4 - - - - - . .
            Bb4 - - A4 G4 - Bb4 - | A4 - - - F4 - D4 - | F4 - D4 - G4 - E4 - | C#5 - - - A4 - . .
            """;
        string all = string.Join(' ', First, First, Second);
        // The drum and snare rhythms span 16 steps, or two bars, so they come out even in 24 bars
        // and the loop joins in rhythm. Call enters with the repeat of First, Reply with Second.
        return new Tune(24, 126)
            .Break(Instrument.Staccato, 0, 0.2f, -0.4f, all, 3, 0, 0, 2, 0, 3, 0, 2, 1)
            .Break(Instrument.Staccato, 8, 0.12f, 0.45f, string.Join(' ', First, Second), 4, 3, 2, 1, 2, 3, 2, 1, 2)
            .Break(Instrument.Bass, 0, 0.45f, 0, all, 2, 0, -1, 0, 0, -1, 0, 2, -1)
            .Hold(Instrument.Strings, 0, 0.09f, all, 4)
            .Play(Instrument.Horn, 8, 0.26f, 0.1f, Call)
            .Play(Instrument.Horn, 16, 0.26f, 0.1f, Reply)
            .Play(Instrument.Horn, 16, 0.12f, -0.3f, Reply, shift: -12)
            .Beat(Instrument.Drum, 0, 24, 0.6f, 0, 52, "X..xX...X..xX.x.")
            .Beat(Instrument.Snare, 0, 24, 0.24f, 0.15f, 190, "..X..xX...X.xxXx")
            .Beat(Instrument.Shaker, 8, 24, 0.09f, -0.4f, 14000, "xxXx");
    }
}
