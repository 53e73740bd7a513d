namespace Orvane;

public class OrvEDNatureProduction : OrvEData
{
    public long TeamID;

    /// <summary>Every unit gets it.</summary>
    public string UnitTag = "";

    /// <summary>Guides may point at the units.</summary>
    public bool GuideTarget;

    /// <summary>Production points, one after the other.</summary>
    public List<long>? Productions;

    /// <summary>Seconds before each of them.</summary>
    public List<long>? TimeSpans;

    public string StartHint = "";
    public string EndHint = "";

    /// <summary>Views show the time until the first.</summary>
    public bool showPreTime = true;
}
