namespace Orvane;

/// <summary>Makes a behaviour that belongs to a container and follows a data row.</summary>
public delegate OrvAI OrvAIFactory(OrvAIer aier, OrvAIBase? data);

/// <summary>Knows the behaviour class of each type number.</summary>
public interface IOrvAITypeSearcher
{
    OrvAIFactory? GetTypeFromEnum(int index);
}
