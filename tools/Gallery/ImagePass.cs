namespace Gallery;

/// <summary>Post-processes its camera's image with a function.</summary>
public sealed class ImagePass : Component
{
    public Action<RenderTarget, RenderTarget>? Effect { get; set; }

    protected override void OnPostProcess(RenderTarget source, RenderTarget target) => Effect?.Invoke(source, target);
}
