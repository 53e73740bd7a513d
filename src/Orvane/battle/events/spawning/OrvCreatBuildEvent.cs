namespace Orvane;

public class OrvCreatBuildEvent : OrvEData
{
    /// <summary>The level's element that says what is built, where and for whom.</summary>
    public long BuildUniqueId;

    public string BuildTag = "";

    /// <summary>Guides may point at it.</summary>
    public bool isTargetBuild;

    public string CreateHint = "";
}
