/*
 * Measures the blur's copies by recording the size of each blit target in the last of two drawn
 * frames, for a large and a small window.
 */
namespace Client.Tests;

public class MobileBlurTests : ClientTest
{
    /// <summary>
    /// 1920 × 1080 becomes 120x67, a sixteenth with 67.5 cut down, while 100 × 80 stays whole.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, true, "120x67")]
    [InlineData(1920, 1080, false, "120x67 120x67")]
    [InlineData(100, 80, true, "100x80")]
    public void ThePictureIsBlurredSmall(int width, int height, bool onlyDownSample, string copies)
    {
        (Device.Width, Device.Height) = (width, height);
        var eye = new SceneObject("eye");
        eye.Add<Camera>();
        eye.Add<MobileBlur>().onlyDownSample = onlyDownSample;
        string made = "";
        Device.OnDraw = frame => made = string.Join(' ', frame.Commands.ToArray()
            .Where(static command => command.Kind == DrawCommandKind.Blit)
            .Select(static command => command.Target is { } target ? $"{target.Width}x{target.Height}" : "window"));
        // Each frame overwrites the string, so only the second frame's blits are compared.
        Frames(2);
        Assert.Equal($"{copies} window", made);
    }
}
