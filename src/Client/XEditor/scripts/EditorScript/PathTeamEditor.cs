using Orvane.Level;

/// <summary>Marks the parent of a team's path groups in a level's scene.</summary>
public class PathTeamEditor : Component
{
    public int teamId;

    /// <summary>The tag of the units that walk there.</summary>
    public string pathTag = "";

    public void Init(XPathTeamData tdata) => (teamId, pathTag) = (tdata.teamId, tdata.unitTag);
}
