/*
 * Calls named script functions with a label and the facts that identify its entry or march. Two of
 * the hooks run only if the label was made by the scripts or WorldMapMgr has enabled them for the
 * type.
 */
using ProtoMsg;

namespace Qorlith;

/// <summary>Hands labels to the script module "WorldMapHUD". It needs to define none of these functions.</summary>
internal static class LabelHooks
{
    /// <summary>For entries without a built-in label: the scripts make and fill one.</summary>
    public static void Delegate(WorldHUDMgr label, SEntryData entry, bool isNew) =>
        CallAtEntry(isNew ? "WorldMapHUD.InitializeHUD" : "WorldMapHUD.RefreshHUD", label, entry.data!);

    public static void SetHUDInfoInLua(WorldHUDMgr label, SEntryData entry)
    {
        if (AlwaysReports(label) || WorldMapMgr.instance!.EnableMapHUDInfo4Lua((int)entry.data!.entryType))
            CallAtEntry("WorldMapHUD.SetHUDInfo", label, entry.data!);
    }

    public static void SetExpeditionHUDInfoInLua(WorldHUDMgr label, SEntryPathInfo march, int pathId)
    {
        if (AlwaysReports(label) || WorldMapMgr.instance!.EnablePathHUDInfo4Lua((int)march.pathType))
            Call("WorldMapHUD.SetExpeditionHUDInfoInLua", label, pathId);
    }

    public static void SetHUD4_Fortress_Government_TurretInLua(WorldHUDMgr label, SEntryData entry) =>
        Call("WorldMapHUD.SetHUD4_Fortress_Government_TurretInLua", label, entry.data!.pos!.x, entry.data.pos.y);

    /// <summary>
    /// Labels of this type are the scripts' own, so they skip the per-type switch.
    /// </summary>
    private static bool AlwaysReports(WorldHUDMgr label) => label.hud?.type == WorldHUDType.LUA_BEHAVIOR;

    /// <summary>
    /// Fixes the order of arguments that the scripts receive: label, type, x, y. The entry must
    /// have a position.
    /// </summary>
    private static void CallAtEntry(string hook, WorldHUDMgr label, SEntryBaseData entry) =>
        Call(hook, label, entry.entryType, entry.pos!.x, entry.pos.y);

    private static void Call(string hook, params ReadOnlySpan<object?> arguments)
    {
        using ScriptFunction? function = ScriptHost.Scripts.Find<ScriptFunction>(hook);
        // The lookup only tests that the function exists; the call itself goes by name.
        if (function is not null)
            MapScripts.Call(hook, arguments);
    }
}
