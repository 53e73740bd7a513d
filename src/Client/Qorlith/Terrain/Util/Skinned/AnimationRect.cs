namespace Qorlith;

/// <summary>Where a wandering map object started, and the square that it stays in; y runs along the world's z.</summary>
public sealed class AnimationRect
{
    public Vector3 StartPosition;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 StartRotation;

    public float minX, minY, maxX, maxY;
}
