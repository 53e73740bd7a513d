using Engine;

namespace Orvane;

/// <summary>What an event does, as its file says.</summary>
public class OrvEData : OrvENode
{
    public OrvVector3? Pos;
    public OrvVector3? Dir;

    /// <summary>The position; the field's corner when the file names none.</summary>
    public Vector3 Place => Pos?.ToUVe3() ?? Vector3.Zero;

    public Vector3 Facing => Dir?.ToUVe3() ?? Vector3.Zero;
}
