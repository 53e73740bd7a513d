using System.Globalization;

namespace Qorlith;

/// <summary>For which kinds of entries and marches the scripts want a say in the labels. Each list is asked for until they give one.</summary>
internal sealed class HudSwitches
{
    private bool[]? entryKinds;
    private Dictionary<int, bool>? marchKinds;
    private bool? isHotFixDebug;

    public bool IsHotFixDebug => isHotFixDebug ??= MapScripts.Flag("WorldMapHUD.EnableHotFixedDebug");

    /// <summary>The scripts answer "0,1,…": a flag for each kind, from 0 on.</summary>
    public bool ForEntry(int kind)
    {
        if (entryKinds is null && MapScripts.Text("WorldMapHUD.GetSwitch_MapHUDInfo4Luas") is { Length: > 0 } flags)
            entryKinds = [.. flags.Split(',').Select(static flag => Number(flag) > 0)];
        return entryKinds is not null && (uint)kind < entryKinds.Length && entryKinds[kind];
    }

    /// <summary>The scripts answer "7,1;8,0": pairs of kind and flag.</summary>
    public bool ForMarch(int kind)
    {
        if (marchKinds is null && MapScripts.Text("WorldMapHUD.GetSwitch_PathHUDInfo4Luas") is { Length: > 0 } pairs)
        {
            marchKinds = [];
            foreach (string[] pair in pairs.Split(';').Select(static pair => pair.Split(',')))
                marchKinds.TryAdd(Number(pair[0]), pair.Length > 1 && Number(pair[1]) > 0);
        }
        return marchKinds?.GetValueOrDefault(kind) == true;
    }

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
