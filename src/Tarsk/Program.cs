/*
 * Starts the game: options first, then the folders, the local server if one is needed, and the
 * window. The server starts on another thread while the window opens, and Begin waits for it
 * before the client starts. Wrong arguments exit with 2, a folder in use with 1.
 */
using System.ComponentModel;
using Engine.Desktop;
using LocalServer;
using Tarsk;

const string Title = "Tarsk";

LaunchOptions options;
try
{
    options = LaunchOptions.Parse(args);
}
catch (FormatException e)
{
    Terminal.PrintError(e.Message);
    return 2;
}
if (options.ShowsHelp)
{
    Terminal.Print(LaunchOptions.Usage);
    return 0;
}

// Subscribed before the server starts, so that its warnings are shown too.
Log.Written += line =>
{
    if (line.Level >= options.LogLevel)
        Terminal.PrintError(line.Stack.Length > 0 ? $"{line.Level}: {line.Text}\n{line.Stack}" : $"{line.Level}: {line.Text}");
};

var folders = new Folders(Title);
if (options.DataFolder is { } data)
    folders = folders with { Data = data, Keys = Path.Combine(data, "Keys") };

// Set by TryStarting, perhaps on another thread; Begin reads it only after waiting for that task.
string? serverFailure = null;
Task<Server?> starting;
try
{
    starting = StartServerIfNeeded(new ServerOptions(folders.Data) { Info = Log.Info, Warning = Log.Warning });
}
catch (FolderInUseException e)
{
    Terminal.PrintError(e.Message);
    return 1;
}
DesktopProgram.Run(Title, 1280, 720, Begin, folders);
// Null when no local server runs.
starting.Result?.Dispose();
return 0;

void Begin(DesktopDevice device)
{
    starting.Wait();
    GameStateLogin.ServerFailure = serverFailure;
    Startup.Begin();
}

// The folder is locked before there is a window; the server starts while that opens.
Task<Server?> StartServerIfNeeded(ServerOptions options)
{
    // With a login list set, the folder isn't locked at all.
    if (BuildSettings.LoginList.Length > 0 || TryStarting(() => new FolderLock(options)) is not { } folderLock)
        return Task.FromResult<Server?>(null);
    return Task.Run(() => TryStarting(() =>
    {
        var server = new Server(options, folderLock);
        // The client knows nothing of it but the address of its list.
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
        return server;
    }));
}

T? TryStarting<T>(Func<T> start) where T : class
{
    try
    {
        // FolderInUseException passes through the filter below, and the caller ends the program.
        return start();
    }
    catch (Exception failure) when (failure is (IOException and not FolderInUseException) or UnauthorizedAccessException or Win32Exception)
    {
        serverFailure = failure.Message;
        Log.Warning($"The local server can't start: {failure.Message}");
        return null;
    }
}
