namespace Orvane.Level;

/// <summary>A team's path through the level: groups of points, one after the other.</summary>
public class OrvPathTeamData
{
    public int teamId = 1;

    /// <summary>Units with this tag walk here, whatever their own team is.</summary>
    public string? unitTag;

    public readonly Dictionary<int, OrvPathGroupData> groups = [];

    /// <summary>In the order in which units pass them.</summary>
    public readonly List<OrvPathGroupData> pathgroups = [];

    /// <summary>The groups' ids, in the same order.</summary>
    public readonly List<int> groupids = [];

    /// <summary>Adds the last group. False, and nothing, when there is one of its id.</summary>
    public bool TryAdd(OrvPathGroupData group)
    {
        if (!groups.TryAdd(group.groupId, group))
            return false;
        pathgroups.Add(group);
        groupids.Add(group.groupId);
        return true;
    }
}
