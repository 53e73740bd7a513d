namespace Orvane;

/// <summary>A graph that can be changed while a battle runs.</summary>
public interface IUpdatableGraph
{
    /// <summary>
    /// 0: the update must run on the main thread; 1: it may run elsewhere; 2: it may once
    /// <see cref="UpdateAreaInit"/> has run on the main thread.
    /// </summary>
    int CanUpdateAsync(GraphUpdateObject o);

    void UpdateAreaInit(GraphUpdateObject o);

    void UpdateArea(GraphUpdateObject o);
}
