namespace Orvane;

public class OrvCreatExplodeEvent : OrvEData
{
    public const long NoLimit = -1;

    public long ExplodeId;

    /// <summary>Seconds between the end of one and the next.</summary>
    public long RefreshTime;

    public long Count = NoLimit;
    public long TeamId;
    public string CreateHint = "";
}
