using Engine;

namespace Orvane.Level;

/// <summary>Points side by side, of which a unit walks through one.</summary>
public class OrvPathGroupData
{
    public int groupId;
    public int teamId;

    /// <summary>The position by which units tell whether they have passed the group.</summary>
    public Vector3 groupPosition;

    public readonly List<OrvPathData> points = [];
}
