namespace Orvane;

/// <summary>Signals to a receiver that its queue has closed for good.</summary>
public sealed class QueueTerminationException : Exception;
