namespace Orvane;

/// <summary>The events of a level.</summary>
public class OrvEventDataset
{
    public static OrvEventDataset? Deserialize(string json) => null;
}
