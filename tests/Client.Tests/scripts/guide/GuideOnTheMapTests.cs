/*
 * Checks that on a still world map a guide's time passes only while SupportGuide is set: the 0.5
 * second step outlasts 30 frames without it and ends within 30 with it.
 */
namespace Client.Tests;

public class GuideOnTheMapTests : LandTest
{
    [Fact]
    public void AStillMapAdvancesAGuideOnlyWhenAskedTo()
    {
        StartClient();
        OpenLand(100, 100);
        bool isFinished = false;
        GuideManager.instance.AddGuide(GuideManagerTests.Wait(50, "look"));
        GuideManager.instance.StartGuide(50, null, () => isFinished = true);
        Frames(30);
        Assert.False(isFinished);

        WorldMapMgr.instance!.SupportGuide = true;
        Frames(30);
        Assert.True(isFinished);
    }
}
