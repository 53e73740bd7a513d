namespace Orvane;

/// <summary>A table of the game: its class, the class of its rows, and its name.</summary>
public sealed record OrvDCfg(Type STType, Type SDType, string SDPath);
