/*
 * Judges the gallery's demos by the colours at chosen places of their screenshots. The fixture
 * runs the gallery once for the whole class, and the tests only read its pictures, except for the
 * one that has a demo retaken with another driver. Around gives the colour near a point and Share
 * the part of a rectangle whose pixels meet a condition, with y counted from the top. The
 * coordinates belong to the demos' layouts, so moving something in a demo means measuring them
 * again. Many tests pair a place that must show something with one that must not, so that a
 * picture of one colour cannot pass.
 */
namespace Engine.Desktop.Tests;

/// <summary>Looks at the gallery's screenshots for what matters in each.</summary>
public class GalleryTests(GalleryScreenshots pictures) : IClassFixture<GalleryScreenshots>
{
    /// <summary>
    /// Collection wants exactly these two lines in this order, so any further warning from any demo
    /// fails here.
    /// </summary>
    [Fact]
    public void OnlyTheBrokenShaderAndTextureAreLogged() =>
        Assert.Collection(
            pictures.Problems,
            static line => Assert.StartsWith("Error: The shader Broken () can't be used: 0:3(", line),
            static line => Assert.Equal("Error: The texture torn (Texture) can't be decoded: its file is damaged, or there is no memory for it.", line));

    [Fact]
    public void TheSideTowardsTheSunIsBrighterAndEdgesAreAntialiased()
    {
        Screenshot picture = pictures["LitShapes"];

        Color lit = picture.Around(465, 315), shaded = picture.Around(420, 390);
        Assert.True(lit.R > shaded.R * 1.5f && lit.R > lit.G * 2, $"{lit} {shaded}");
        // Along the tower's slanted edge some pixels lie between its blue and the green behind it.
        Assert.True(picture.Share(797, 190, 814, 385, static c => c.B - c.G is > -0.15f and < 0.08f) > 0.02f);
    }

    /// <summary>
    /// Renders the demo again with a software driver that has no multisampling. Brightness may
    /// differ by no more than 0.02 at four places, and the driver's lack must not be logged as a
    /// problem.
    /// </summary>
    [Fact]
    public void ADriverThatCannotMultisampleShowsTheSameWorld()
    {
        Screenshot usual = pictures["LitShapes"], picture = pictures.Retake("LitShapes", "softpipe", out string[] problems);

        Assert.Empty(problems);
        foreach ((int x, int y) in ((int, int)[])[(465, 315), (420, 390), (300, 650), (150, 100)])
            Assert.InRange(Screenshot.Brightness(picture.Around(x, y)) - Screenshot.Brightness(usual.Around(x, y)), -0.02f, 0.02f);
    }

    /// <summary>
    /// Near ground is clearly green, with blue below 0.7 of it. In the distance the fog lifts blue
    /// to nearly the same level as green.
    /// </summary>
    [Fact]
    public void FogFadesDistantObjects()
    {
        Screenshot picture = pictures["FoggyLand"];

        Color near = picture.Around(400, 650, 31), far = picture.Around(300, 225, 15);
        Assert.True(far.B > far.G * 0.95f && near.B < near.G * 0.7f, $"{near} {far}");
    }

    /// <summary>
    /// One army is red and on the left, the other blue and on the right. The lower bounds fail if
    /// soldiers are missing, the upper ones if stretched triangles fill the area, and the last
    /// check if blue strays to the left.
    /// </summary>
    [Fact]
    public void SkinnedArmiesStandWhereTheirBonesAre()
    {
        Screenshot picture = pictures["SkinnedCrowd"];

        Assert.InRange(picture.Share(0, 220, 640, 720, static c => c.R > c.G * 2 && c.R > 0.4f), 0.08f, 0.4f);
        Assert.InRange(picture.Share(640, 120, 1280, 480, static c => c.B > c.R * 1.7f && c.B > 0.4f), 0.08f, 0.4f);
        Assert.Equal(0, picture.Share(0, 220, 560, 720, static c => c.B > c.R * 1.7f && c.B > 0.4f));
    }

    [Fact]
    public void ClipsOfTwoLayersBlendInOneSoldier()
    {
        Screenshot picture = pictures["Charge"];

        // The points of spears that the runners' arms hold out before them, and none above their heads.
        static bool IsSteel(Color c) => c.B > 0.55f && c.B > c.G * 0.95f && c.R > 0.5f;
        Assert.True(picture.Share(1000, 360, 1080, 500, IsSteel) > 0.01f);
        Assert.Equal(0, picture.Share(870, 235, 1060, 300, IsSteel));
    }

    [Fact]
    public void FireGlowsAndItsSmokeCoversWhatIsBehind()
    {
        Screenshot picture = pictures["Campfire"];

        Color fire = picture.Around(645, 450, 31), ground = picture.Around(300, 450, 31);
        Assert.True(fire.R > 0.9f && fire.R > fire.B * 1.3f && ground.R < 0.5f, $"{fire} {ground}");
        static bool IsSky(Color c) => c.B > c.R * 1.6f;
        // The first rectangle lies in the smoke and may show no sky at all. The second is clear
        // sky, which proves that the condition recognises it.
        Assert.True(picture.Share(650, 100, 730, 180, IsSky) == 0 && picture.Share(880, 10, 980, 110, IsSky) == 1);
    }

    [Fact]
    public void ExplosionsFlashAndLeaveSmokeThatThins()
    {
        Screenshot picture = pictures["Explosions"];

        Color flash = picture.Around(860, 350), fresh = picture.Around(640, 370, 31), old = picture.Around(1180, 350, 31), ground = picture.Around(300, 650, 31);
        Assert.True(flash.R > 0.95f && flash.G > 0.8f, $"{flash}");
        // The thinner the smoke, the more of the green ground shows through, so greenness must
        // rise from fresh smoke over old smoke to bare ground.
        Assert.True(Greenness(fresh) < Greenness(old) && Greenness(old) < Greenness(ground), $"{fresh} {old} {ground}");

        // Grey gives 0, whatever its brightness: (0.5, 0.5, 0.5) is 0.5 - 0.5, while (0.3, 0.5,
        // 0.1) gives 0.3.
        static float Greenness(Color c) => c.G - (c.R + c.B) / 2;
    }

    [Fact]
    public void AFountainsDropsRiseAndFallIntoItsBasin()
    {
        Screenshot picture = pictures["Fountain"];

        static bool IsWater(Color c) => c.B > 0.75f && c.B > c.R;
        // The rising jet fills much of its column, the falling drops are sparse beside it, and far
        // to the left there is no water.
        Assert.True(picture.Share(600, 130, 690, 420, IsWater) > 0.3f);
        Assert.InRange(picture.Share(430, 230, 560, 380, IsWater), 0.01f, 0.3f);
        Assert.Equal(0, picture.Share(100, 400, 350, 700, IsWater));
    }

    [Fact]
    public void ParticlesOnAScreenShineBehindWhatCoversThem()
    {
        Screenshot picture = pictures["Reward"];

        Color shine = picture.Around(572, 350), shield = picture.Around(655, 345, 3), window = picture.Around(400, 560);
        // The shine must be bright without making the window around it lighter, and the shield in
        // front must keep its own blue.
        Assert.True(shine.R > 0.7f && shine.B < shine.R && window.R < 0.2f, $"{shine} {window}");
        Assert.True(shield.B > 0.6f && shield.R < 0.4f, $"{shield}");
    }

    [Fact]
    public void ProjectorsThrowShadowsAndALineOntoTheGround()
    {
        Screenshot picture = pictures["ProjectedShadows"];

        // Both points lie on one vertical line, 100 pixels apart, and the lower one has to be at
        // least a quarter darker.
        Assert.True(Screenshot.Brightness(picture.Around(800, 300)) < Screenshot.Brightness(picture.Around(800, 200)) * 0.75f);
        Color line = picture.Around(690, 460, 5);
        Assert.True(line.R > 0.8f && line.B < 0.35f, $"{line}");
    }

    [Fact]
    public void TransparentObjectsShowWhatIsBehindThem()
    {
        Screenshot picture = pictures["Transparency"];

        Color pane = picture.Around(440, 450), pillarBehind = picture.Around(575, 380), pillar = picture.Around(575, 246, 3);
        // The pillar seen through the pane must lie between the two: redder than the pane alone,
        // but less red than the pillar's uncovered part.
        Assert.True(pane.R > pane.G * 1.5f && pillarBehind.R > pane.R && pillarBehind.R < pillar.R, $"{pane} {pillarBehind} {pillar}");
        // A hole in the leaves shows the ground.
        Assert.True(picture.Around(803, 358, 3).B > picture.Around(780, 380, 3).B * 1.3f);
    }

    [Fact]
    public void ImageEffectsChangeOnlyTheirOwnCamerasImage()
    {
        Screenshot picture = pictures["ImageEffects"];

        // A pixel counts as grey if its channels differ by less than 0.02 in sum. This image must
        // be grey almost everywhere, while the next check wants another one darkened.
        Assert.True(picture.Share(440, 375, 840, 700, static c => MathF.Abs(c.R - c.G) + MathF.Abs(c.G - c.B) < 0.02f) > 0.99f);
        Assert.True(Screenshot.Brightness(picture.Around(1000, 100)) < Screenshot.Brightness(picture.Around(150, 100)) * 0.6f);
        // The roof's edge against the sky is sharp in the first image and blurred in the fourth.
        Assert.True(RoofEdge(14) < RoofEdge(367) / 2, $"{RoofEdge(14)} {RoofEdge(367)}");

        // Counts pixels of the colours between roof and sky in a strip 15 rows high, 85 below the
        // image's top. A sharp edge has few of them and a blurred one many; for the top 14 the
        // strip covers the rows from 99 to 114.
        float RoofEdge(int top) => picture.Share(150, top + 85, 290, top + 100, static c => c.R is > 0.64f and < 0.74f && c.B is > 0.3f and < 0.8f);
    }

    [Fact]
    public void BrokenShadersAndTexturesShowFallbacks()
    {
        Screenshot picture = pictures["FallbackShaders"];

        // The broken shader's fallback is compared exactly, without any tolerance, so lighting or
        // fog on it would fail.
        Assert.Equal(new Color(1, 0, 1), picture.Around(448, 360));
        // About half of this area is magenta, so neither a plain fallback colour nor a missing one
        // passes.
        Assert.InRange(picture.Share(705, 300, 880, 460, static c => c.R > 0.5f && c.G < 0.1f && c.B > 0.5f), 0.4f, 0.6f);
    }

    [Fact]
    public void EveryLanguageIsWrittenWhereItBelongs()
    {
        Screenshot picture = pictures["Languages"];

        // The fields stand in two columns and six rows: field 5 is at the left edge 655 and the
        // top 132 + 2 * 92 = 316. Less than 4% of bright pixels would mean missing text, and more
        // than 25% something other than writing.
        for (int i = 0; i < 12; i++)
        {
            (int left, int top) = (i % 2 == 0 ? 90 : 655, 132 + i / 2 * 92);
            float written = picture.Share(left, top, left + 535, top + 48, static c => Screenshot.Brightness(c) > 0.6f);
            Assert.True(written is > 0.04f and < 0.25f, $"field {i}: {written}");
        }
        // Between the fields there is nothing but the window.
        Assert.Equal(0, picture.Share(634, 105, 646, 650, static c => Screenshot.Brightness(c) > 0.3f));
    }

    [Fact]
    public void SignsInTheWorldStandOverTheirHouses()
    {
        Screenshot picture = pictures["LabelsInWorld"];

        static bool IsFull(Color c) => c.G > c.R * 1.3f && c.G > 0.5f;
        // Both strips are 90 by 8 pixels: the first must be almost wholly green, and the second
        // must have no green at all.
        Assert.True(picture.Share(484, 150, 574, 158, IsFull) > 0.95f && picture.Share(904, 366, 994, 374, IsFull) == 0);
        Assert.InRange(picture.Share(794, 320, 1060, 356, static c => Screenshot.Brightness(c) > 0.9f), 0.08f, 0.4f);
    }

    [Fact]
    public void ListsArrangeAndClipTheirItems()
    {
        Screenshot picture = pictures["Lists"];

        // Eleven cells in rows of four, and no row of the long list outside its frame.
        static bool IsPicture(Color c) => MathF.Max(c.R, c.B) > 0.7f && MathF.Abs(c.R - c.B) > 0.25f;
        // Cell 6 is in column 2 of row 1, so its middle spans x from 260 to 300 and y from 250 to
        // 290. The twelfth place must stay empty.
        bool[] cells = [.. Enumerable.Range(0, 12).Select(i => picture.Share(100 + i % 4 * 80, 170 + i / 4 * 80, 140 + i % 4 * 80, 210 + i / 4 * 80, IsPicture) > 0.2f)];
        Assert.Equal([.. Enumerable.Repeat(true, 11), false], cells);
        static bool IsRow(Color c) => c.R > 0.4f && MathF.Abs(c.R - c.B) < 0.15f;
        Assert.True(picture.Share(915, 200, 1165, 410, IsRow) > 0.6f);
        // This strip is below the frame, where rows that are not clipped would go on.
        Assert.Equal(0, picture.Share(915, 433, 1165, 466, IsRow));
    }

    [Fact]
    public void PanelsClipAndMaskTheirWidgets()
    {
        Screenshot picture = pictures["Sprites"];

        static bool IsStar(Color c) => c.R > 0.8f && c.B < 0.4f;
        Assert.True(picture.Share(155, 405, 325, 575, IsStar) > 0.1f);
        // The strips beside the panel start two pixels away from the area checked above, which
        // leaves room for the border itself.
        Assert.Equal(0, picture.Share(100, 400, 153, 580, IsStar) + picture.Share(327, 400, 380, 580, IsStar));
        // The shield's corners hide the star that is there without it.
        Assert.True(picture.Share(720, 550, 745, 575, static c => c.R > 0.3f) == 0 && picture.Share(735, 440, 770, 480, IsStar) > 0.1f);
    }

    [Fact]
    public void ControlsShowTheirState()
    {
        Screenshot picture = pictures["Controls"];

        float[] checks = [.. new[] { 190, 245, 300 }.Select(y => picture.Share(464, y - 16, 496, y + 16, static c => c.G > 0.7f && c.R < 0.75f))];
        // The pattern asks for exactly none, some and none: only the box at y 245 is ticked.
        Assert.True(checks is [0, > 0.05f, 0], string.Join(' ', checks));
        static bool IsFilled(Color c) => c.G > c.R * 1.3f && c.G > 0.5f;
        // The filled part has to end somewhere between x 860 and 920, so a bar that is quite full
        // or empty fails.
        Assert.True(picture.Share(720, 196, 860, 204, IsFilled) > 0.6f && picture.Share(920, 192, 960, 208, IsFilled) == 0);
    }
}
