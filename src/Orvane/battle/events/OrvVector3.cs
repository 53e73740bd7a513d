/*
 * Keeps coordinates as doubles and narrows them to the engine's float vector where one is needed.
 */
using Engine;

namespace Orvane;

/// <summary>A position or direction in an event file.</summary>
public class OrvVector3 : IHasCoordinates
{
    public double x;
    public double y;
    public double z;

    public OrvVector3()
    {
    }

    public OrvVector3(double x, double y, double z) => (this.x, this.y, this.z) = (x, y, z);

    public OrvVector3(Vector3 vector) : this(vector.X, vector.Y, vector.Z)
    {
    }

    public Vector3 ToUVe3() => new((float)x, (float)y, (float)z);

    /// <summary>
    /// Checks the narrowed floats, the values that ToUVe3 hands on.
    /// </summary>
    void IHasCoordinates.CheckRange() => FixedRange.Check(ToUVe3());
}
