using Engine;

namespace Orvane;

/// <summary>The graphs of a path-finding world.</summary>
public class AstarData(NiceAstarPath astar)
{
    /// <summary>The classes that documents may name.</summary>
    public static readonly Type[] graphTypes = [typeof(GridGraph)];

    public readonly NiceAstarPath astar = astar;

    /// <summary>Each at its graph index. A null slot is skipped.</summary>
    public NavGraph?[] graphs = [];

    /// <summary>Has <see cref="Awake"/> prefer <see cref="file_cachedStartup"/> to the document that it is given.</summary>
    public bool cacheStartup;

    /// <summary>A graph document that was saved ahead.</summary>
    public TextAsset? file_cachedStartup;

    /// <summary>The first grid: the graph that battles use.</summary>
    public GridGraph? gridGraph { get; private set; }

    /// <summary>The document that the graphs come from.</summary>
    public byte[]? data { get; private set; }

    /// <summary>The document of the last load that failed.</summary>
    public byte[]? data_backup { get; private set; }

    /// <param name="bytes">The level's graph document; null for a world without graphs.</param>
    public void Awake(byte[]? bytes)
    {
        data = bytes;
        graphs = [];
        if (cacheStartup && file_cachedStartup != null)
            LoadFromCache();
        else
            DeserializeGraphs();
    }

    public void LoadFromCache()
    {
        astar.BlockUntilPathQueueBlocked();
        if (file_cachedStartup == null)
            DebugUtils.LogError("Can't load from cache since the cache is empty");
        else
            DeserializeGraphs(file_cachedStartup.Bytes);
    }

    /// <summary>Loads <see cref="data"/>, if there is any.</summary>
    public void DeserializeGraphs()
    {
        if (data is not null)
            DeserializeGraphs(data);
    }

    /// <summary>
    /// Replaces all graphs by those of a document. One that can't be read leaves the world without graphs, so that every
    /// path fails and says why.
    /// </summary>
    public void DeserializeGraphs(byte[] bytes)
    {
        astar.BlockUntilPathQueueBlocked();
        try
        {
            using GraphDocument? document = GraphDocument.Open(bytes);
            if (document is null)
            {
                DebugUtils.Log(
                    "Invalid data file (cannot read zip).\n" +
                    "The data is either corrupt or it was saved using a 3.0.x or earlier version of the system");
                return;
            }
            ClearGraphs();
            NavGraph[] loaded = document.Read(astar);
            foreach (NavGraph graph in loaded)
                graph.PostDeserialization();
            graphs = loaded;
            UpdateShortcuts();
        }
        catch (Exception failure)
        {
            DebugUtils.LogWarning($"Caught exception while deserializing data.\n{failure}");
            data_backup = bytes;
        }
    }

    /// <summary>Writes the graphs as <see cref="DeserializeGraphs(byte[])"/> reads them.</summary>
    public byte[] SerializeGraphs() => GraphDocument.Write(graphs);

    public void UpdateShortcuts() => gridGraph = (GridGraph?)FindGraphOfType(typeof(GridGraph));

    public NavGraph CreateGraph(Type type)
    {
        var graph = (NavGraph)Activator.CreateInstance(type)!;
        graph.active = astar;
        return graph;
    }

    public NavGraph? FindGraphOfType(Type type) => Array.Find(graphs, graph => graph?.GetType() == type);

    /// <summary>The graph that a node belongs to.</summary>
    public NavGraph? GetGraph(GraphNode? node) =>
        node is not null && node.GraphIndex < graphs.Length ? graphs[node.GraphIndex] : null;

    public int GetGraphIndex(NavGraph graph)
    {
        ArgumentNullException.ThrowIfNull(graph);
        int index = Array.IndexOf(graphs, graph);
        if (index < 0)
            DebugUtils.LogError("Graph doesn't exist");
        return index;
    }

    /// <summary>The graphs that can be changed while a battle runs.</summary>
    public IEnumerable<NavGraph> GetUpdateableGraphs() => graphs.OfType<NavGraph>().Where(graph => graph is IUpdatableGraph);

    public void ClearGraphs()
    {
        foreach (NavGraph? graph in graphs)
            graph?.OnDestroy();
        graphs = [];
        UpdateShortcuts();
    }

    public void OnDestroy() => ClearGraphs();
}
