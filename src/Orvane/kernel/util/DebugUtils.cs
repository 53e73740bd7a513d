using System.Globalization;
using System.Diagnostics;
using System.Text;

namespace Orvane;

/// <summary>The way to the log for battle library and client, behind the switches of <see cref="Constants"/>.</summary>
public static class DebugUtils
{
    public static void Log(string? _log)
    {
        if (Constants.LOG_ENABLE)
            Engine.Log.Info("[PELNAR]" + _log);
    }

    public static void LogWarning(string _log)
    {
        if (Constants.LOG_ENABLE)
            Engine.Log.Warning(_log);
    }

    public static void LogError(string _log)
    {
        if (Constants.LOG_ENABLE)
            Engine.Log.Error(_log);
    }

    public static void LogNetwork(string? _log)
    {
        if (Constants.LOG_NETWORK_ENABLE)
            Engine.Log.Info("==Net==:" + _log);
    }

    /// <summary>Marks what the caller relies on. It neither writes nor stops the game, in any build.</summary>
    public static void Assert(bool condition)
    {
    }

    /// <summary>The call stack from here outwards, a line a frame; above 0, only frames 0 to maxframe + 1.</summary>
    public static string PrintCallStatck(int maxframe)
    {
        var text = new StringBuilder();
        StackFrame[] frames = new StackTrace(1, true).GetFrames();
        int count = maxframe > 0 && maxframe < frames.Length - 2 ? maxframe + 2 : frames.Length;
        foreach (StackFrame frame in frames.AsSpan(0, count))
            text.Append(CultureInfo.InvariantCulture, $"\n{frame.GetFileName()} -- {frame.GetFileLineNumber()} -- {frame.GetMethod()?.Name}");
        return text.ToString();
    }
}
