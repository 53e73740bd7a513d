/*
 * Runs the inherited journey on the test's own Device, the same one at each start.
 */
namespace Client.Tests;

public sealed class HeadlessJourneyTests : JourneyTest
{
    [Fact]
    public void ANewPlayerGoesEverywhereAndKeepsWhatWasWon() => Travel();

    protected override IDevice OpenDevice() => Device;
}
