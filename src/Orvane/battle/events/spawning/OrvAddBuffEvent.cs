/*
 * Tells ELA_AddBuff which team gets which buff, and when.
 */
namespace Orvane;

public class OrvAddBuffEvent : OrvEData
{
    /// <summary>Seconds until then.</summary>
    public long Time;

    public long TeamId;
    public long BuffId;
}
