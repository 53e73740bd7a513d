using System.Text.Json.Serialization;
using Engine;

namespace Orvane;

/// <summary>
/// A graph that paths are searched on. Fields marked for JSON are its settings, as level documents store them.
/// </summary>
public abstract class NavGraph
{
    [JsonInclude] public uint initialPenalty;
    [JsonInclude] public bool open;
    [JsonInclude] public string? name;
    [JsonInclude] public bool drawGizmos = true;
    [JsonInclude] public bool infoScreenOpen;

    /// <summary>The world that the graph belongs to.</summary>
    public NiceAstarPath active = null!;

    /// <summary>The graph's index among those of its world.</summary>
    public uint graphIndex;

    /// <summary>From the graph's own space to the world.</summary>
    public Matrix matrix = Matrix.Identity;

    public Matrix inverseMatrix = Matrix.Identity;

    [JsonInclude]
    internal Guid guid { get; set; } = Guid.NewGuid();

    /// <summary>Visits the nodes in their order until the visitor answers false.</summary>
    public abstract void GetNodes(Func<GraphNode, bool> del);

    /// <summary>The node at a position; whether it meets the constraint is for the caller to see.</summary>
    public abstract NNInfo GetNearest(Vector3 position, NNConstraint constraint, GraphNode? hint);

    /// <summary>The nearest node that meets the constraint.</summary>
    public abstract NNInfo GetNearestForce(Vector3 position, NNConstraint constraint);

    /// <summary>Rebuilds the nodes from the settings.</summary>
    public abstract void ScanInternal(Action<Progress>? statusCallback);

    public virtual int CountNodes()
    {
        int count = 0;
        GetNodes(_ => ++count > 0);
        return count;
    }

    /// <summary>The graphs of a world are loaded.</summary>
    public virtual void Awake()
    {
    }

    public virtual void OnDestroy() => GetNodes(node =>
    {
        node.Destroy();
        return true;
    });

    public virtual void SerializeExtraInfo(BinaryWriter writer)
    {
    }

    /// <summary>Reads the nodes that <see cref="SerializeExtraInfo"/> wrote.</summary>
    public virtual void DeserializeExtraInfo(BinaryReader reader)
    {
    }

    /// <summary>Settings and nodes are read.</summary>
    public virtual void PostDeserialization()
    {
    }
}
