/// <summary>Blurs its camera's picture for what stands before it, at the cost of a few small pictures.</summary>
public class MobileBlur : Component
{
    /// <summary>The picture is halved until it is no wider, in pixels.</summary>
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

    protected override void OnImage(Picture source, Picture target)
    {
        int width = source.Width, height = source.Height;
        while (width > Math.Max(1, downSample))
            (width, height) = (width / 2, height / 2);
        Picture small = Drawing.Borrow(width, height);
        Drawing.Copy(source, small);
        if (!onlyDownSample)
        {
            Picture blurred = Drawing.Borrow(width, height);
            Drawing.Copy(small, blurred, apply, pass: 0);
            Drawing.GiveBack(small);
            small = blurred;
        }
        Drawing.Copy(small, target, apply, pass: 1);
        Drawing.GiveBack(small);
    }

    protected override void OnDestroyed() => apply?.Destroy();
}
