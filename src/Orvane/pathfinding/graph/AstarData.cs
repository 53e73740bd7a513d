namespace Orvane;

/// <summary>The graphs of a path-finding world.</summary>
public class AstarData
{
    public GridGraph? gridGraph { get; set; }
}
