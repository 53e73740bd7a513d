namespace Orvane;

public abstract class GraphNode
{
}
