namespace Gallery;

/// <summary>Sends its camera's picture through a function.</summary>
public sealed class ImagePass : Component
{
    public Action<Picture, Picture>? Effect { get; set; }

    protected override void OnImage(Picture source, Picture target) => Effect?.Invoke(source, target);
}
