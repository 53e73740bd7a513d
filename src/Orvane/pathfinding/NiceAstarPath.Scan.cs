/*
 * Rebuilds the nodes of the graphs in one blocking call, with progress for whoever passes a
 * callback. ScanLoop holds the path receivers, destroys the old nodes and has ScanGraph rebuild
 * the graphs in array order; then it finishes the work items and numbers the regions. The hooks
 * run between these steps, so what a hook finds depends on its place in that order.
 */
using System.Diagnostics;

namespace Orvane;

// Making the graphs from their settings. Battles load theirs; tools that make levels scan.
public partial class NiceAstarPath
{
    /// <summary>
    /// Runs with the receivers blocked, while the old nodes still exist.
    /// </summary>
    public Action<NiceAstarPath>? OnPreScan;
    public Action<NavGraph>? OnGraphPreScan;
    public Action<NavGraph>? OnGraphPostScan;
    /// <summary>
    /// Runs before the work items are finished and the regions numbered, so it can't rely on node
    /// areas yet.
    /// </summary>
    public Action<NiceAstarPath>? OnPostScan;

    /// <summary>Called after the regions are numbered.</summary>
    public Action<NiceAstarPath>? OnLatePostScan;

    /// <summary>
    /// Already false again while the regions are numbered and OnLatePostScan runs.
    /// </summary>
    public bool isScanning { get; set; }

    /// <summary>Seconds that the last scan took.</summary>
    public float lastScanTime { get; private set; }

    public void Scan() => ScanLoop(null);

    /// <summary>Rebuilds all nodes and numbers their regions.</summary>
    public void ScanLoop(Action<Progress>? statusCallback)
    {
        VerifyIntegrity();
#pragma warning disable RS0030 // Only for the log.
        long start = Stopwatch.GetTimestamp();
#pragma warning restore RS0030
        isScanning = true;
        try
        {
            // Must come before nodes are destroyed or made: InitializeNode throws unless all
            // receivers are blocked.
            BlockUntilPathQueueBlocked();
            astarData.UpdateShortcuts();
            Report(0.05f, "Pre processing graphs");
            OnPreScan?.Invoke(this);
            VisitNodes(node => node.Destroy());
            for (int i = 0; i < graphs.Length; i++)
                ScanGraph(i, statusCallback);
            Report(0.8f, "Post processing graphs");
            OnPostScan?.Invoke(this);
            FinishWorkItems();
        }
        finally
        {
            // An exception from a hook or graph still passes on to the caller, which skips the
            // numbering and leaves lastScanTime as it was.
            isScanning = false;
        }
        Report(0.9f, "Computing areas");
        // Comes after the work items, since these may still change nodes; it also clears a queued
        // flood fill.
        FloodFill();
        Report(0.95f, "Late post processing");
        OnLatePostScan?.Invoke(this);
        PerformBlockingActions(true, true);
#pragma warning disable RS0030 // Only for the log.
        lastScanTime = (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
#pragma warning restore RS0030
        AstarLog($"Scanning - Process took {lastScanTime * 1000:0} ms to complete");

        void Report(float progress, string description) => statusCallback?.Invoke(new(progress, description));
    }

    private void ScanGraph(int index, Action<Progress>? statusCallback)
    {
        if (graphs[index] is not { } graph)
        {
            float progress = AstarMath.MapTo(0.05f, 0.7f, (index + 0.5f) / (graphs.Length + 1));
            statusCallback?.Invoke(new(progress, $"Skipping graph {index + 1} of {graphs.Length} because it is null"));
            return;
        }
        float low = AstarMath.MapToRange(0.1f, 0.7f, (float)index / graphs.Length);
        // With two graphs, the first covers the fractions 0 to 0.475 and the second 0.5 to 0.975,
        // so their progress doesn't overlap.
        float high = AstarMath.MapToRange(0.1f, 0.7f, (index + 0.95f) / graphs.Length);
        string title = $"Scanning graph {index + 1} of {graphs.Length}";
        if (OnGraphPreScan is not null)
        {
            statusCallback?.Invoke(new(low, $"{title} - Pre processing"));
            OnGraphPreScan(graph);
        }
        statusCallback?.Invoke(new(low, title));
        // Null entries count too, so this is the graph's place in the array.
        graph.graphIndex = (uint)index;
        graph.ScanInternal(statusCallback is null ? null : part =>
            statusCallback(part with { progress = AstarMath.MapToRange(low, high, part.progress) }));
        if (OnGraphPostScan is not null)
        {
            statusCallback?.Invoke(new(high, $"{title} - Post processing"));
            OnGraphPostScan(graph);
        }
    }

    /// <summary>A work item that fails must not lose the whole scan.</summary>
    private void FinishWorkItems()
    {
        try
        {
            FlushWorkItems(false, true);
        }
        catch (Exception failure)
        {
            DebugUtils.LogError(failure.ToString());
        }
    }
}
