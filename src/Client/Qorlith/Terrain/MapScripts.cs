/*
 * Looks up a script function by name, calls it and reads the first value of its answer as a
 * number, text or flag. Failures end in Call as an empty answer and a log line, so callers need
 * only handle the default.
 */
namespace Qorlith;

/// <summary>Questions to the scripts. A function that is missing, fails or answers with another kind of value gives the default.</summary>
internal static class MapScripts
{
    public static object?[] Call(string function, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            using ScriptFunction? found = ScriptHost.Scripts.Find<ScriptFunction>(function);
            if (found is not null)
                return found.Call(arguments);
            MapLog.Skipped($"The missing script function {function}");
        }
        catch (ScriptException failure)
        {
            MapLog.Skipped($"The script function {function}, which failed with \"{failure.Message}\",");
        }
        return [];
    }

    /// <summary>
    /// Script numbers arrive as double, and the cast drops the fraction: 3.9 gives 3. Further
    /// values in the answer are ignored.
    /// </summary>
    public static int Number(string function, params ReadOnlySpan<object?> arguments) =>
        Call(function, arguments) is [double number, ..] ? (int)number : 0;

    public static string? Text(string function, params ReadOnlySpan<object?> arguments) =>
        Call(function, arguments) is [string text, ..] ? text : null;

    public static bool Flag(string function, params ReadOnlySpan<object?> arguments) => Call(function, arguments) is [true, ..];
}
