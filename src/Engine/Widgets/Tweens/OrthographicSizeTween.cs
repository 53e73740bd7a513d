/*
 * Drives the camera's orthographic size; Begin starts from the present size, or from 0 without a
 * camera.
 */
namespace Engine;

/// <summary>Animates an orthographic camera's size.</summary>
public sealed class OrthographicSizeTween : FloatTween
{
    public override float Value
    {
        get => Get<Camera>()?.OrthographicSize ?? 0;
        set
        {
            if (Get<Camera>() is { } camera)
                camera.OrthographicSize = value;
        }
    }
}
