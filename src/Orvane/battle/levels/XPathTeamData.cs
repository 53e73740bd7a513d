namespace Orvane.Level;

/// <summary>A team that has a path, as the level's document describes it.</summary>
public class XPathTeamData
{
    public int teamId;

    /// <summary>The tag of the units that walk here whatever their team is.</summary>
    public string unitTag = "";
}
