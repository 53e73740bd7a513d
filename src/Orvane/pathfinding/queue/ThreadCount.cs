namespace Orvane;

/// <summary>How many threads search paths. With none, the main thread searches a slice each frame.</summary>
public enum ThreadCount
{
    /// <summary>As many as the machine can spare, at most one for each of its processors.</summary>
    AutomaticHighLoad = -2,

    /// <summary>Half the processors, at most six.</summary>
    AutomaticLowLoad = -1,
    None = 0,
    One = 1,
    Two = 2,
    Three = 3,
    Four = 4,
    Five = 5,
    Six = 6,
    Seven = 7,
    Eight = 8,
}
