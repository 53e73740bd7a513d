using System.Globalization;
using System.Text;

/// <summary>
/// Shows developers the heap in use, in the label beside it or else in the log. It forces collections, so that the figures are of
/// live data; that makes the game hitch.
/// </summary>
public class ManagedHeapLog : Component
{
    private const float CollectSeconds = 10;

    public Label? Label;

    private readonly StringBuilder builder = new();
    private readonly MemoryPeak heap_peak = new(), lua_peak = new();
    private float sinceCollection;

    protected override void OnStart() => Label = Get<Label>();

    protected override void OnUpdate()
    {
        heap_peak.Record(GC.GetTotalMemory(false));
        builder.Clear();
        Append("Heap:", heap_peak, 1024 * 1024);
        Append("\nLua:", lua_peak, 1024);
        if (Label != null)
            Label.Text = builder.ToString();
        else
            Log.Info(builder.ToString());
        if ((sinceCollection += Clock.Delta) >= CollectSeconds)
            Collect();
    }

    private void Append(string title, MemoryPeak peak, float unit) =>
        builder.Append(CultureInfo.InvariantCulture, $"{title}{peak.Cur / unit:F2}M,{peak.Peak / unit:F2}M,{peak.Rang / unit:F2}M");

    private void Collect()
    {
        sinceCollection = 0;
        ScriptHost.Scripts.Collect();
        GC.Collect();
        Game.Content.UnloadUnused();
    }
}
