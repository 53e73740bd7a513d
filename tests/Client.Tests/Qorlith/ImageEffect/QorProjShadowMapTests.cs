/*
 * Tests how QorProjShadowMap picks its texture, follows its casters and switches itself off. Begin
 * makes a shadow whose light points straight down, so its camera stands 40 above the middle of
 * what it covers. Report hands over casters through Adjust and runs the frame that places the
 * camera; casters count for that frame only. The last test goes through World, where a fixed
 * rectangle takes the place of the casters.
 */
namespace Client.Tests;

public class QorProjShadowMapTests : ClientTest
{
    private readonly Camera main;

    public QorProjShadowMapTests()
    {
        Game.Start(Device, Game.Folders with { Content = Path.Combine(AppContext.BaseDirectory, "content") });
        main = new SceneObject("camera").Add<Camera>();
        main.IsMain = true;
    }

    /// <summary>
    /// The size comes from the first quality and stays: the first row goes from quality 0 to 2 and
    /// keeps 1024, though starting at 2 gives 2048. Only the active state follows the saved option.
    /// </summary>
    [Theory]
    [InlineData(0, 1024, false)]
    [InlineData(1, 1024, true)]
    [InlineData(2, 2048, true)]
    public void QualityChoosesTheTextureOnceAndSwitchesTheShadowEachTime(int quality, int size, bool isOn)
    {
        GameSetting.instance.option.mQualityLevel = quality;
        QorProjShadowMap shadow = Begin();
        Assert.Equal(isOn, shadow.Owner.Active);
        GameSetting.instance.option.mQualityLevel = isOn ? 0 : 2;
        GameSetting.instance.SaveOption();
        RenderTarget texture = shadow.Get<Camera>()!.Target!;
        Assert.Equal((size, !isOn), (texture.Width, shadow.Owner.Active));
        // In the rows that began with the shadow on it is off by now; it is switched on so that
        // each row destroys an active one.
        shadow.Owner.Active = true;
        shadow.Owner.DestroyNow();
        Assert.True(texture.IsDestroyed);
    }

    [Fact]
    public void ItFramesItsCastersAndRestsWithoutAny()
    {
        QorProjShadowMap shadow = Begin();
        Camera camera = shadow.Get<Camera>()!;
        Report(shadow, new Vector3(100, 0, 0));
        Assert.Equal((new Vector3(100, 40, 0), 17, 100), (Rounded(shadow.Owner.Position), camera.OrthographicSize, camera.Far));

        Report(shadow, new(100, 0, 0), new(130, 0, 40));
        // The middle of x 100 to 130 and z 0 to 40 is (115, 20).
        Assert.Equal(new Vector3(115, 40, 20), Rounded(shadow.Owner.Position));
        Assert.Equal(49, shadow.Get<Projector>()!.OrthographicSize, 0.01f);

        // No caster is reported for this frame, so both projector and camera must rest.
        Frames();
        Assert.False(shadow.Get<Projector>()!.Enabled || camera.Enabled);
    }

    /// <summary>
    /// The camera stays for a move of 1.9 and follows one of 2.1, where 102.1 is rounded to 102.
    /// </summary>
    [Theory]
    [InlineData(1.9f, 100)]
    [InlineData(2.1f, 102)]
    public void SmallMovesLeaveTheCameraWhereItIs(float step, float cameraX)
    {
        QorProjShadowMap shadow = Begin();
        // The first placement is measured from where the camera stood before it.
        Report(shadow, new Vector3(100, 0, 0));
        Report(shadow, new Vector3(100, 0, 0));
        Report(shadow, new Vector3(100 + step, 0, 0));
        Assert.Equal(cameraX, Rounded(shadow.Owner.Position).X);
    }

    [Fact]
    public void TheWorldMapsShadowFollowsTheMainCameraAndNoCaster()
    {
        World world = new SceneObject("world") { Active = false }.Add<World>();
        world.InitShadow(Color.White, 150);
        // Without mProjCfg no shadow is made, and the call does not fail.
        Assert.Null(world.ProjShadow);

        // The rectangle starts at (-15, 0) and measures 30 by 40, so its middle is (0, 20). Added
        // to the main camera at (7, 10, 3), with 40 of height, this gives (7, 50, 23); the caster
        // at x = 500 changes nothing.
        world.mProjCfg = new() { LightDir = new(90, 0, 0), ShadowFixedRect = new(-15, 0, 30, 40) };
        world.InitShadow(Color.White, 150);
        QorProjShadowMap shadow = world.ProjShadow!;
        main.Owner.Position = new(7, 10, 3);
        Report(shadow, new Vector3(500, 0, 0));
        Assert.Equal((new Vector3(7, 50, 23), 50, true),
            (Rounded(shadow.Owner.Position), shadow.Get<Camera>()!.OrthographicSize, shadow.Get<Projector>()!.Enabled));
    }

    private static QorProjShadowMap Begin()
    {
        QorProjShadowMap shadow = new SceneObject("ShadowMap").Add<QorProjShadowMap>();
        Assert.True(shadow.Initialize(new() { LightDir = new(90, 0, 0) }, Color.White, 150, fixedshadowRect: false));
        return shadow;
    }

    private static void Report(QorProjShadowMap shadow, params Vector3[] casters)
    {
        Array.ForEach(casters, shadow.Adjust);
        Frames();
    }

    /// <summary>
    /// Turning by the light's angles leaves small float errors, which exact comparison would not
    /// forgive.
    /// </summary>
    private static Vector3 Rounded(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));
}
