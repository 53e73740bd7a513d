namespace Orvane;

/// <summary>How many cells a cell can be linked to.</summary>
public enum NumNeighbours
{
    Four = 0,
    Eight = 1,
    Six = 2,
}
