namespace ContentTool.Sounds;

/// <summary>Notes and chords by their names, as semitones: C of an octave is 12 times its number, A4 is 57.</summary>
public static class Note
{
    /// <summary>Such as "C4", "F#5" or "Bb3".</summary>
    public static int Parse(string name) => Tone(name[..^1]) + (name[^1] - '0') * 12;

    /// <summary>The three tones of a chord such as "C", "F#" or "Dm".</summary>
    public static int[] Chord(string name)
    {
        bool isMinor = name.EndsWith('m');
        int root = Tone(isMinor ? name[..^1] : name);
        return [root, root + (isMinor ? 3 : 4), root + 7];
    }

    private static int Tone(string name)
    {
        int tone = "C.D.EF.G.A.B".IndexOf(name[0]);
        return name[0] == '.' || tone < 0 || name.Length > 2 || name is [_, not ('#' or 'b')]
            ? throw new FormatException($"There is no note {name}.")
            : tone + (name.Length == 1 ? 0 : name[1] == '#' ? 1 : -1);
    }
}
