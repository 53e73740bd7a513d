using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// How a script error is reported: its message with file and line, the Lua stack trace, and any C# exception behind it.
/// </summary>
public sealed partial class ScriptState
{
    /// <summary>How a call into C# appears in a trace: a native function called by the bridge's wrapper.</summary>
    [GeneratedRegex(@"\t\[C\]: in function '\w+'\n\tbridge:\d+:")]
    private static partial Regex MethodFrames { get; }

    /// <summary>The bridge's anonymous functions, which are noise in a trace.</summary>
    [GeneratedRegex(@"\n?\tbridge:\d+: in function <.*>")]
    private static partial Regex OwnFrames { get; }

    [GeneratedRegex(@"^bridge:\d+: ")]
    private static partial Regex OwnLocation { get; }

    /// <summary>A line of a trace that names a location in a script.</summary>
    [GeneratedRegex(@"^\t(?!C#:|\[C\]|\[builtin)", RegexOptions.Multiline)]
    private static partial Regex ScriptFrame { get; }

    /// <summary>The last exception that C# threw into a script: the cause, if the script fails because of it.</summary>
    internal (string Message, Exception Exception)? LastFailure { get; set; }

    /// <summary>Reads the error on top of the stack.</summary>
    private ScriptException ReadFailure(ScriptFunction? called)
    {
        (string message, string trace) = ReadMessageAndTrace();
        Exception? cause = LastFailure is { } last && message.EndsWith(last.Message, StringComparison.Ordinal)
            ? last.Exception
            : null;
        LastFailure = null;
        // An error that has come through C# already has the trace of all scripts on the way.
        if (cause is ScriptException { ScriptTrace.Length: > 0 } first)
            return new ScriptException(message, first.ScriptTrace, first.InnerException);
        trace = OwnFrames.Replace(MethodFrames.Replace(trace, "\tC#:"), "");
        // The tail call "return f()" drops its caller's frame. If no script frame is left, the called function shows where to
        // look.
        if (called is not null && !ScriptFrame.IsMatch(trace))
        {
            string location = LocationOf(called);
            message = $"{location}: {OwnLocation.Replace(message, "")}";
            trace = $"{trace}\n\t{location}: in the function that C# called".TrimStart('\n');
        }
        return new ScriptException(message, trace, cause);
    }

    private (string Message, string Trace) ReadMessageAndTrace()
    {
        const string TraceHead = "\nstack traceback:\n";
        string text = Stack.Type(-1) == LuaType.String ? Stack.String(-1) : "an error without a message";
        int end = text.LastIndexOf(TraceHead, StringComparison.Ordinal);
        return end < 0 ? (text, "") : (text[..end], text[(end + TraceHead.Length)..]);
    }

    /// <summary>File and line where a function begins.</summary>
    private string LocationOf(ScriptFunction function)
    {
        Stack.PushRef(Bridge.Location);
        if (!function.TryPush(Stack))
            Stack.PushNil();
        string location = TryCall(1, 1, 0) ? Stack.String(-1) : "a script";
        Stack.Pop();
        return location;
    }
}
