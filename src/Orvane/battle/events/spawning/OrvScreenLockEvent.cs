namespace Orvane;

public class OrvScreenLockEvent : OrvEData
{
    /// <summary>Seconds until then.</summary>
    public double Time;

    /// <summary>1 locks the screen, all else unlocks it.</summary>
    public long State;
}
