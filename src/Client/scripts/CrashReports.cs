using System.Globalization;
using System.Runtime.InteropServices;

/// <summary>
/// Keeps what went wrong in a file among the player's data, so that a player who asks for help can send it: unhandled exceptions,
/// and the one that ended the program.
/// </summary>
public static class CrashReports
{
    public const string FileName = "crashes.txt";

    /// <summary>The size limit: older reports are of no use. Scripts can write some too.</summary>
    private const int MostBytes = 500_000;

    /// <summary>From one start to the next. Errors that quote what a server sent can all differ, and come by the thousand.</summary>
    private const int MostErrors = 200;

    private static readonly HashSet<string> told = [];
    private static string file = "";

    /// <param name="app">Identifies the program; may be empty.</param>
    public static void Start(string app)
    {
        // Each return to the login comes here again.
        AppDomain.CurrentDomain.UnhandledException -= OnUnhandledException;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandledException;
        Log.Written -= OnLogWritten;
        Log.Written += OnLogWritten;
        file = Path.Combine(Game.Folders.Data, FileName);
        told.Clear();
        Write($"{app} {GameVersion.EXE} build {GameVersion.BUILD} starts on {RuntimeInformation.OSDescription}.".TrimStart());
    }

    private static void DeleteIfTooLong()
    {
        try
        {
            if (new FileInfo(file) is { Exists: true, Length: > MostBytes } before)
                before.Delete();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A read-only folder is no reason not to play.
        }
    }

    private static void OnUnhandledException(object sender, UnhandledExceptionEventArgs end) =>
        Write($"The program ended: {end.ExceptionObject}");
    /// <summary>Says where what follows happened. Not to whom: the user's id alone proves the account.</summary>
    public static void NoteZone(int zoneId, string zoneName) => Write($"Signed in to {zoneId}#{zoneName}.");

    private static void OnLogWritten(LogLine line)
    {
        // What fails in one frame mostly fails in all that follow.
        if (line.Level == LogLevel.Exception && told.Count < MostErrors && told.Add(line.Text))
            Write(line.Stack);
    }

    private static void Write(string text)
    {
        if (file.Length == 0)
            return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            DeleteIfTooLong();
            string clean = Terminal.Clean(text.Length > MostBytes ? text[..MostBytes] : text);
            File.AppendAllText(file, $"{DateTime.UtcNow.ToString("u", CultureInfo.InvariantCulture)} {clean}\n");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The log has the error itself; that it can't be kept must not cause the next one.
        }
    }
}
