/*
 * Runs a server in a console process until SIGINT or SIGTERM arrives. Main has ReadOptions turn
 * the arguments into options, then Serve builds the server, prints the address of its login list
 * and blocks until a signal handler sets an event. The exit code is 0 after help or a normal stop,
 * 2 for unusable arguments, and 1 when an I/O or access error ends the run.
 */
using System.Runtime.InteropServices;
using Engine;

namespace LocalServer;

/// <summary>The server on its own, for several clients at once.</summary>
internal static class Program
{
    private const string Usage = """
        Usage: ./serve [--data FOLDER] [--content FOLDER]

        Runs the local server and prints the address of its login list. Clients find it with
        TARSK_LOGIN_LIST=ADDRESS ./play

          --data FOLDER      keeps the accounts in this folder
          --content FOLDER   publishes the bundles that "ContentTool pack" has written to this folder
        """;

    private static int Main(string[] args)
    {
        if (args is ["--help" or "-h"])
        {
            Terminal.Print(Usage);
            return 0;
        }
        if (ReadOptions(args) is not { } options)
        {
            Terminal.PrintError(Usage);
            return 2;
        }
        try
        {
            Serve(options);
            return 0;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Terminal.PrintError($"The server can't start: {failure.Message}");
            return 1;
        }
    }

    /// <returns>Null when the arguments make no sense.</returns>
    private static ServerOptions? ReadOptions(string[] args)
    {
        ServerOptions? options = new(new Folders("Tarsk").Data) { Info = Terminal.Print, Warning = Terminal.PrintError };
        // An odd argument count leaves a last chunk of one element, which matches no pattern and
        // gives null. Null then sticks, because both patterns require options that are not null.
        foreach (string[] option in args.Chunk(2))
        {
            options = option switch
            {
                ["--data", { Length: > 0 } folder] when options is not null => options with { DataFolder = folder },
                ["--content", var folder] when options is not null && Directory.Exists(folder) => options with { ContentFolder = folder },
                _ => null,
            };
        }
        return options;
    }

    private static void Serve(ServerOptions options)
    {
        using var stop = new ManualResetEventSlim();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        // Declared last, so it is disposed first, while both signal handlers are still registered
        // and the event still exists.
        using var server = new Server(options);
        Terminal.Print(server.ListAddress);
        stop.Wait();

        void Stop(PosixSignalContext signal)
        {
            // Without this the runtime would go on to end the process, and Serve might not get to
            // dispose the server.
            signal.Cancel = true;
            stop.Set();
        }
    }
}
