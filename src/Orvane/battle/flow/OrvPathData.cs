using Engine;

namespace Orvane.Level;

/// <summary>A point of a level's path.</summary>
public class OrvPathData
{
    public Vector3 worldPosition;
}
