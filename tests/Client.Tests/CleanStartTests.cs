/*
 * Runs the whole client and fails if any captured log line, whatever its level, contains a word
 * that hints at a fault.
 */
using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>Some faults are logged as mere information, such as a table without rows.</summary>
public partial class CleanStartTests : WholeClientTest
{
    [Fact]
    public void NoLineOfAFirstOrALaterStartLooksLikeAFault()
    {
        using LogCapture log = Log.Capture();
        StartClient();
        RestartClient();
        AssertClean(log);
    }

    [Fact]
    public void NoLineOfABattleOfArmiesLooksLikeAFault()
    {
        StartClient();
        using LogCapture log = Log.Capture();
        Click("MainCityUI", "army");
        for (int seconds = 0; Menus.FindMenu("ArmyResult") == null; seconds++)
        {
            // At most 600 rounds of 30 frames, so a battle that hangs fails the test.
            Assert.True(seconds < 600, "The battle never ended.");
            Frames(30);
        }
        AssertClean(log);
    }

    private static void AssertClean(LogCapture log)
    {
        // An empty capture would pass the next check without proving anything.
        Assert.NotEmpty(log.Lines);
        Assert.Empty(log.Lines.Select(static line => line.Text).Where(static text => FaultWords().IsMatch(text)).ToArray());
    }

    /// <summary>
    /// Matches, for example, "miss SearchTeamArea  0", which is logged as mere information.
    /// </summary>
    [GeneratedRegex(@"error|fail|exception|invalid|\bmiss|\bnull\b|can't|cannot|\bnot? ", RegexOptions.IgnoreCase)]
    private static partial Regex FaultWords();
}
