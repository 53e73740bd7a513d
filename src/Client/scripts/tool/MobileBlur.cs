/// <summary>Blurs its camera's image behind a menu, at the cost of a few small render targets.</summary>
public class MobileBlur : Component
{
    /// <summary>The image is halved until it is no wider, in pixels.</summary>
    public int downSample = 128;

    /// <summary>Halving alone blurs enough for most menus.</summary>
    public bool onlyDownSample = true;

    public Shader? blurShader;

    private Material? apply;

    protected override void OnStart()
    {
        blurShader ??= Shader.Find("Hidden/MobileBlur");
        if (blurShader is { IsSupported: true })
            apply = new Material(blurShader);
        else
            Enabled = false;
    }

    protected override void OnPostProcess(RenderTarget source, RenderTarget target)
    {
        int width = source.Width, height = source.Height;
        while (width > Math.Max(1, downSample))
            (width, height) = (width / 2, height / 2);
        RenderTarget small = RenderPipeline.AcquireTarget(width, height);
        RenderPipeline.Blit(source, small);
        if (!onlyDownSample)
        {
            RenderTarget blurred = RenderPipeline.AcquireTarget(width, height);
            RenderPipeline.Blit(small, blurred, apply, pass: 0);
            RenderPipeline.ReleaseTarget(small);
            small = blurred;
        }
        RenderPipeline.Blit(small, target, apply, pass: 1);
        RenderPipeline.ReleaseTarget(small);
    }

    protected override void OnDestroyed() => apply?.Destroy();
}
