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
        Assert.NotEmpty(log.Lines);
        Assert.Empty(log.Lines.Select(static line => line.Text).Where(static text => FaultWords().IsMatch(text)).ToArray());
    }

    [GeneratedRegex(@"error|fail|exception|invalid|missing|\bnull\b|can't|cannot|\bnot? ", RegexOptions.IgnoreCase)]
    private static partial Regex FaultWords();
}
