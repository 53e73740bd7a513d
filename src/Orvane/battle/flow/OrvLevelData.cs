using Engine;

namespace Orvane.Level;

/// <summary>A level as a battle knows it.</summary>
public class OrvLevelData
{
    public readonly OrderedDictionary<int, Vector3> mLevelBattleLines = [];
    public readonly OrderedDictionary<int, List<OrvLevelSpace>> SpaceMap = [];
    public readonly List<OrvTrackPath> TarckPaths = [];
}
