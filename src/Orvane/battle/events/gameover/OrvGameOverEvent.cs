namespace Orvane;

/// <summary>How the battle is won and lost: any check of a list will do. One that couldn't be read is null.</summary>
public class OrvGameOverEvent : OrvEData
{
    public List<OrvGOEBase?> winEvents = [];
    public List<OrvGOEBase?> loseEvents = [];
}
