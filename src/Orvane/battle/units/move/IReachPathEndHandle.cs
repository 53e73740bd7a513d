namespace Orvane;

/// <summary>Learns that a unit's way has ended.</summary>
public interface IReachPathEndHandle
{
    /// <param name="succeed">The unit has arrived; otherwise it was stopped, sent elsewhere, or found no way.</param>
    void ReachPathEnd(bool succeed);
}
