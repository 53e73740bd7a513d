/*
 * Passes each interpolated angle to its object's camera; without a camera, it reads 0 and writes
 * nothing.
 */
namespace Engine;

/// <summary>Animates a camera's field of view.</summary>
public sealed class FieldOfViewTween : FloatTween
{
    public override float Value
    {
        get => Get<Camera>()?.FieldOfView ?? 0;
        set
        {
            if (Get<Camera>() is { } camera)
                camera.FieldOfView = value;
        }
    }
}
