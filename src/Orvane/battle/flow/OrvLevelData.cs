using Engine;

namespace Orvane.Level;

/// <summary>A level as a battle knows it.</summary>
public class OrvLevelData
{
    public readonly OrderedDictionary<int, Vector3> mLevelBattleLines = [];
    public readonly OrderedDictionary<int, List<OrvLevelSpace>> SpaceMap = [];
    public readonly List<OrvTrackPath> TarckPaths = [];

    /// <summary>A point of a team's group at this place in its path.</summary>
    public OrvPathData? GetNearestPathTarget(int team, int index, OrvRandom random, string unitTag) => null;

    /// <summary>A point of the first group that the position hasn't passed.</summary>
    public OrvPathData? GetNearestPathTarget(int team, Vector3 pos, string unitTag, out int index, OrvRandom random)
    {
        index = -1;
        return null;
    }

    /// <summary>A point of a team's last group.</summary>
    public OrvPathData? GetLastPathTarget(int team, string unitTag, out int index)
    {
        index = -1;
        return null;
    }

    public int GetGroupCount(int team, string unitTag) => 0;
}
