namespace Orvane;

/// <summary>One step of a graph update. Only a change of a graph has graph and object.</summary>
internal readonly record struct GUOSingle(GraphUpdateOrder order, IUpdatableGraph? graph = null, GraphUpdateObject? obj = null);
