using Engine;

namespace Orvane.Level;

/// <summary>Where units walk. A unit goes from one group of points to the next, through any point of each.</summary>
public partial class OrvLevelData
{
    /// <summary>
    /// Chooses the goals of carriers. Drawing from the battle's own generator would shift its sequence, and replays with it.
    /// </summary>
    private readonly OrvRandom goals = new(1);

    /// <summary>The teams whose paths are for units with a tag. Paths that come after the first use are not in it.</summary>
    public IReadOnlyDictionary<string, int> DicLevelPathTagToKey => field ??= ReadTags();

    /// <summary>A point of the team's group at this index in its path. Null beyond its end.</summary>
    public OrvPathData? GetNearestPathTarget(int team, int index, OrvRandom random, string? unitTag) =>
        PointOf(PathFor(team, unitTag), index, random);

    /// <summary>A point of the first group that the position hasn't passed.</summary>
    /// <param name="index">The group's index in the path; that of the one before when the position is right on it.</param>
    public OrvPathData? GetNearestPathTarget(int team, Vector3 pos, string? unitTag, out int index, OrvRandom random)
    {
        index = -1;
        return PathFor(team, unitTag) is { } path ? PointOf(path, GroupAhead(path, pos, out index), random) : null;
    }

    /// <summary>A point of a team's last group.</summary>
    public OrvPathData? GetLastPathTarget(int team, string? unitTag, out int index)
    {
        OrvPathTeamData? path = PathFor(team, unitTag);
        index = (path?.pathgroups.Count ?? 0) - 1;
        return PointOf(path, index, goals);
    }

    public int GetGroupCount(int team, string? unitTag) => PathFor(team, unitTag)?.pathgroups.Count ?? 0;

    /// <summary>The id of the first group that the position hasn't passed; -1 for a team without a path.</summary>
    public int GetNearestGroup(int team, Vector3 pos, string? unitTag)
    {
        if (!mLevelPathDatas.ContainsKey(team) || PathFor(team, unitTag) is not { pathgroups.Count: > 0 } path)
            return -1;
        return path.pathgroups[GroupAhead(path, pos, out _)].groupId;
    }

    /// <summary>Always null: scripts may still ask.</summary>
    public OrvPathData? GetPathDataByUId(int team, int uniqueId) => null;

    /// <inheritdoc cref="GetPathDataByUId"/>
    public List<OrvPathData>? GetPathsDataByGroup(int team, int group) => null;

    /// <inheritdoc cref="GetPathDataByUId"/>
    public Vector3 GetTargetPoint(Vector3 unitPosition, int team) => Vector3.Zero;

    private static OrvPathData? PointOf(OrvPathTeamData? path, int index, OrvRandom random)
    {
        if (path is null || index < 0 || index >= path.pathgroups.Count)
            return null;
        List<OrvPathData> points = path.pathgroups[index].points;
        return points.Count == 0 ? null : points[random.Range(0, points.Count - 1)];
    }

    /// <summary>The index of the group to go to; -1 when there is none.</summary>
    /// <param name="index">Where the search ended.</param>
    private static int GroupAhead(OrvPathTeamData path, Vector3 pos, out int index)
    {
        List<OrvPathGroupData> groups = path.pathgroups;
        int last = groups.Count - 1;
        for (index = 0; index < last; index++)
        {
            Vector3 group = groups[index].groupPosition;
            Vector3 way = (groups[index + 1].groupPosition - group).Normalized;
            float passed = Vector3.Dot((pos - group).Normalized, way);
            if (passed > 0)
                continue;
            return passed == 0 ? index + 1 : index;
        }
        return index = last;
    }

    private OrvPathTeamData? PathFor(int team, string? unitTag)
    {
        if (!string.IsNullOrEmpty(unitTag) && DicLevelPathTagToKey.TryGetValue(unitTag, out int tagged))
            team = tagged;
        return mLevelPathDatas.GetValueOrDefault(team);
    }

    private Dictionary<string, int> ReadTags()
    {
        Dictionary<string, int> tags = [];
        foreach (OrvPathTeamData path in mLevelPathDatas.Values)
        {
            if (!string.IsNullOrEmpty(path.unitTag))
                tags.TryAdd(path.unitTag, path.teamId);
        }
        return tags;
    }
}
