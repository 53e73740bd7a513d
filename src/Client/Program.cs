using Engine.Desktop;

// The terminal hears of problems; with --log it hears everything.
LogLevel least = args.Contains("--log") ? LogLevel.Info : LogLevel.Warning;
Log.Written += line =>
{
    if (line.Level >= least)
        Console.Error.WriteLine(line.Stack.Length > 0 ? $"{line.Level}: {line.Text}\n{line.Stack}" : $"{line.Level}: {line.Text}");
};
DesktopProgram.Run("Tarsk", 1280, 720, static _ => Startup.Begin());
