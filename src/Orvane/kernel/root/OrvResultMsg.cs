namespace Orvane;

/// <summary>Which behaviour of which entity a result came from.</summary>
public sealed record OrvResultMsg(int EntityUID, int AIUID);
