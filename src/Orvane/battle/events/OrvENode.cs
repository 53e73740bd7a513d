namespace Orvane;

/// <summary>An entry of a level's event file. A plain one only keeps its index in the list.</summary>
public class OrvENode : OrvAIBase
{
    public const long PlainType = -1;

    /// <summary>The event starts enabled.</summary>
    public bool Enabled = true;

    /// <summary>Other events find this one when its name contains <see cref="OrvEventDataset.TagMark"/>.</summary>
    public string Name = "";
}
