namespace Orvane;

/// <summary>The path-finding world of a battle.</summary>
public class NiceAstarPath
{
    public AstarData? astarData;
}
