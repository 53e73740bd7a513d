using Engine;

namespace Orvane;

/// <summary>A way through a level that units run along in a smooth curve.</summary>
public class OrvTrackPath
{
    public List<Vector3> Path = [];
    public float TotalDis;
}
