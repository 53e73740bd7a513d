using System.Text.RegularExpressions;

namespace Orvane.Tests.Battle.Levels;

/// <summary>Levels come from servers and from people: one wrong value costs what it belongs to, never the battle.</summary>
public partial class DamagedLevelTests
{
    /// <summary>Each third value of a file is replaced in a battle of its own.</summary>
    [Theory]
    [InlineData(StoredLevel.Document, "-1", "0", "1000000", "4294967301", "", "x", "2.5", "-2147483648", "1,2")]
    [InlineData(StoredLevel.Events, "-1", "0", "1000000", "4294967301", "null", "\"x\"", "2.5", "[]", "{}", "[null]")]
    public void AWrongValueNeverEndsTheBattle(string file, params string[] wrong)
    {
        string text = StoredLevel.Text(file);
        MatchCollection values = (file == StoredLevel.Document ? DocumentValue() : EventValue()).Matches(text);
        for (int i = 0; i < values.Count; i += 3)
        {
            string before = text[..values[i].Index], after = text[(values[i].Index + values[i].Length)..];
            string value = wrong[i / 3 % wrong.Length];

            Exception? failure = Record.Exception(() => LevelBattle.Begin(StoredLevel.Files(file, before + value + after)).Run(130));

            // Some documents can't be read at all, and say so before the battle.
            Assert.True(failure is null or InvalidDataException, $"With {value} at {values[i].Index}: {failure}");
        }
    }

    [GeneratedRegex("""(?<=[",])[-\d.]+(?=[",])""")]
    private static partial Regex DocumentValue();

    [GeneratedRegex("""(?<=":)(-?[\d.]+|"[^"]*"|true|false|\[[^\]]*\])""")]
    private static partial Regex EventValue();
}
