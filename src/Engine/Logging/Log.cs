using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// The program's log. Any thread may write. While a game runs, listeners receive every line on its main thread, those of other
/// threads at the start of the next frame; without a game, immediately.
/// </summary>
public static class Log
{
    private static readonly ConcurrentQueue<(LogLine Line, bool IsCaptured)> waiting = new();
    private static int mainThread;

    [ThreadStatic]
    private static bool isDelivering;

    [ThreadStatic]
    private static LogCapture? capture;

    /// <summary>Not for scripts, which could otherwise interrupt the engine wherever it logs.</summary>
    [NotForScripts]
    public static event Action<LogLine>? Written;

    public static void Info(string text) => Write(new(LogLevel.Info, text));

    public static void Warning(string text) => Write(new(LogLevel.Warning, text));

    public static void Error(string text) => Write(new(LogLevel.Error, text, Environment.StackTrace));

    public static void Exception(Exception exception) =>
        Write(new(LogLevel.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString()));

    /// <summary>
    /// For tests: collects this thread's lines until the capture is disposed. On a game's main thread that includes the lines
    /// delivered from other threads.
    /// </summary>
    [NotForScripts]
    public static LogCapture Capture() => capture = new LogCapture(capture, outer => capture = outer);

    /// <summary>From now on listeners are called on the calling thread.</summary>
    internal static void ListenOnThisThread() => mainThread = Environment.CurrentManagedThreadId;

    /// <summary>Listeners are again called at once, on the thread that writes.</summary>
    internal static void ListenAnywhere()
    {
        mainThread = 0;
        DeliverWaiting();
    }

    /// <summary>
    /// Calls something that listeners must not interrupt: they may run scripts, and those change or destroy what it works on. They
    /// get its lines in the next frame.
    /// </summary>
    internal static void Postpone<T>(T argument, Action<T> call)
    {
        bool wasDelivering = isDelivering;
        isDelivering = true;
        try
        {
            call(argument);
        }
        finally
        {
            isDelivering = wasDelivering;
        }
    }

    /// <summary>Hands the lines of other threads to the listeners.</summary>
    internal static void DeliverWaiting()
    {
        for (int count = waiting.Count; count > 0 && waiting.TryDequeue(out var next); count--)
        {
            if (!next.IsCaptured)
                capture?.Add(next.Line);
            Deliver(next.Line);
        }
    }

    private static void Write(LogLine line)
    {
        capture?.Add(line);
        // Lines that a listener logs are queued too: it would otherwise recurse forever.
        if (!isDelivering && (mainThread == 0 || mainThread == Environment.CurrentManagedThreadId))
            Deliver(line);
        else
            waiting.Enqueue((line, capture is not null));
    }

    private static void Deliver(LogLine line)
    {
        isDelivering = true;
        foreach (Action<LogLine> listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(line);
            }
            catch (Exception failure)
            {
                // Logging this would call the same listener again.
                Terminal.PrintError($"A log listener failed on \"{line.Text}\": {failure}");
            }
        }
        isDelivering = false;
    }
}
