using Engine.Desktop;
using Tarsk;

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
DesktopProgram.Run("Tarsk", 1280, 720, static _ => Startup.Begin());
return 0;
