namespace Engine;

/// <summary>Arabic letters have contextual forms: isolated, final, initial and medial.</summary>
internal static class ArabicForms
{
    // How many forms each letter from U+0621 on has; they follow one another from U+FE80 on.
    private const string Counts = "12222424244444222244444444" + "000000" + "4444444224";
    private const int FirstLetter = 0x0621, FirstForm = 0xFE80;
    private const int Lengthener = 0x0640, Lam = 0x0644;

    private static readonly Dictionary<int, (int First, int Count)> forms = MakeForms();

    // Lam and one of these form a ligature.
    private static readonly Dictionary<int, int> lamWith = new() { [0x0622] = 0xFEF5, [0x0623] = 0xFEF7, [0x0625] = 0xFEF9, [0x0627] = 0xFEFB };

    /// <summary>Whether a string has such forms already.</summary>
    public static bool AreIn(string text) => text.AsSpan().IndexOfAnyInRange('\uFE70', '\uFEFC') >= 0;

    /// <summary>Replaces letters, given in logical order, by their contextual forms.</summary>
    public static void Use(List<Letter> letters)
    {
        bool joinsBefore = false;
        for (int i = 0; i < letters.Count; i++)
        {
            int letter = letters[i].Character;
            if (IsMark(letter))
                continue;
            if (letter == Lam && i + 1 < letters.Count && lamWith.TryGetValue(letters[i + 1].Character, out int both))
            {
                letters[i] = letters[i] with { Character = joinsBefore ? both + 1 : both };
                letters.RemoveAt(i + 1);
                joinsBefore = false;
                continue;
            }
            int count = CountOf(letter);
            bool joinsAfter = count == 4 && CountOf(After(letters, i)) > 1;
            if (forms.TryGetValue(letter, out (int First, int Count) form))
            {
                // The forms are in the order isolated, final, initial, medial.
                int index = (joinsBefore && count > 1 ? 1 : 0) + (joinsAfter ? 2 : 0);
                letters[i] = letters[i] with { Character = form.First + index };
            }
            joinsBefore = joinsAfter;
        }
    }

    private static int CountOf(int letter) => letter == Lengthener ? 4 : forms.GetValueOrDefault(letter).Count;

    /// <summary>The next letter; vowel marks between letters don't break the join.</summary>
    private static int After(List<Letter> letters, int at)
    {
        do
            at++;
        while (at < letters.Count && IsMark(letters[at].Character));
        return at < letters.Count ? letters[at].Character : 0;
    }

    private static bool IsMark(int c) => c is >= 0x064B and <= 0x065F or 0x0670;

    private static Dictionary<int, (int First, int Count)> MakeForms()
    {
        // Letters of Persian and its neighbours.
        var all = new Dictionary<int, (int, int)>
        {
            [0x067E] = (0xFB56, 4),
            [0x0686] = (0xFB7A, 4),
            [0x0698] = (0xFB8A, 2),
            [0x06A9] = (0xFB8E, 4),
            [0x06AF] = (0xFB92, 4),
            [0x06CC] = (0xFBFC, 4),
        };
        int form = FirstForm;
        for (int i = 0; i < Counts.Length; i++)
        {
            int count = Counts[i] - '0';
            if (count > 0)
                all[FirstLetter + i] = (form, count);
            form += count;
        }
        return all;
    }
}
