namespace Orvane;

/// <summary>What a battle may drop. Only the ids are read.</summary>
public class OrvDropData : OrvData, IOrvEntityData
{
}
