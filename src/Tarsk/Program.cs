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
    Console.Error.WriteLine(e.Message);
    return 2;
}
if (options.ShowsHelp)
{
    Console.WriteLine(LaunchOptions.Usage);
    return 0;
}

Log.Written += line =>
{
    if (line.Level >= options.LogLevel)
        Console.Error.WriteLine(line.Stack.Length > 0 ? $"{line.Level}: {line.Text}\n{line.Stack}" : $"{line.Level}: {line.Text}");
};

var folders = new Folders(Title);
if (options.DataFolder is { } data)
    folders = folders with { Data = data, Keys = Path.Combine(data, "Keys") };

// The server starts while the window opens.
Task<Server?> starting = Task.Run(() => StartServerIfNeeded(folders.Data));
DesktopProgram.Run(Title, 1280, 720, Begin, folders);
starting.Result?.Dispose();
return 0;

void Begin(DesktopDevice device)
{
    starting.Wait();
    Startup.Begin();
}

// The client knows nothing of it but the address of its list.
static Server? StartServerIfNeeded(string dataFolder)
{
    if (BuildSettings.LoginList.Length > 0)
        return null;
    try
    {
        var server = new Server(new ServerOptions(dataFolder) { Info = Log.Info, Warning = Log.Warning });
        Environment.SetEnvironmentVariable(BuildSettings.LoginListVariable, server.ListAddress);
        return server;
    }
    catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or Win32Exception)
    {
        // The login screen tells the player that there is no server.
        Log.Warning($"The local server can't start: {failure.Message}");
        return null;
    }
}
