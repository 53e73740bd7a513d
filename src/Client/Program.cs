using Engine.Desktop;

Log.Written += static line =>
{
    if (line.Level != LogLevel.Info)
        Console.Error.WriteLine($"{line.Level}: {line.Text}\n{line.Stack}");
};
DesktopProgram.Run("Tarsk", 1280, 720, static _ => Startup.Begin());
