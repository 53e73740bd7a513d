namespace Gallery;

/// <summary>Sends its camera's picture through a function.</summary>
public sealed class ImagePass : Component
{
    public Action<RenderTarget, RenderTarget>? Effect { get; set; }

    protected override void OnPostProcess(RenderTarget source, RenderTarget target) => Effect?.Invoke(source, target);
}
