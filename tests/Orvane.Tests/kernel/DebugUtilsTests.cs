/*
 * Checks which lines DebugUtils writes under its two switches and how it prints a call stack. The
 * switches are static, so the class joins the SharedState collection and sets both back to true
 * after each case, even a failed one.
 */
using Engine;

namespace Orvane.Tests.Kernel;

[Collection(nameof(SharedState))]
public class DebugUtilsTests
{
    [Theory]
    [InlineData(true, true, "Info [PELNAR]unit|Warning unit|Error unit|Info ==Net==:unit")]
    [InlineData(false, true, "Info ==Net==:unit")]
    [InlineData(true, false, "Info [PELNAR]unit|Warning unit|Error unit")]
    public void EachSwitchSilencesItsLines(bool log, bool network, string expected)
    {
        using LogCapture lines = Log.Capture();
        (Constants.LOG_ENABLE, Constants.LOG_NETWORK_ENABLE) = (log, network);
        try
        {
            DebugUtils.Log("unit");
            DebugUtils.LogWarning("unit");
            DebugUtils.LogError("unit");
            DebugUtils.LogNetwork("unit");
        }
        finally
        {
            (Constants.LOG_ENABLE, Constants.LOG_NETWORK_ENABLE) = (true, true);
        }
        Assert.Equal(expected, string.Join('|', lines.Lines.Select(line => $"{line.Level} {line.Text}")));
    }

    [Fact]
    public void TheCallStackBeginsWithTheCallerAndCanBeCut()
    {
        // With 1 the text splits into four pieces, and piece 1, after a leading one, names the
        // calling method. With 0 the text is longer.
        string[] cut = DebugUtils.PrintCallStatck(1).Split('\n');
        Assert.Equal(1 + 3, cut.Length);
        Assert.Contains(nameof(TheCallStackBeginsWithTheCallerAndCanBeCut), cut[1]);
        Assert.True(DebugUtils.PrintCallStatck(0).Split('\n').Length > cut.Length);
    }
}
