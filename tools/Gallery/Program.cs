/*
 * Runs the gallery in one of two ways: with a folder it steps through the chosen demos and saves a
 * picture of each, otherwise it opens a window on the first. Options that can't be read end it
 * with 2.
 */
using Engine.Desktop;
using Gallery;

Log.Written += static line => Console.Error.WriteLine($"{line.Level}: {line.Text}\n{line.Stack}");
Type[] demos = [.. typeof(Demo).Assembly.GetTypes().Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Demo))).OrderBy(static type => type.Name)];
GalleryOptions options;
try
{
    options = new GalleryOptions(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}

if (options.ScreenshotFolder is { } folder)
{
    // One after another, with frames of fixed length: the same screenshots each time.
    Directory.CreateDirectory(folder);
    var device = new DesktopDevice("Gallery", options.Width, options.Height);
    Game.Start(device);
    foreach ((string name, Type demo) in options.Choose(demos))
    {
        // Seeded anew for each demo, so that its picture doesn't depend on those before it.
        GameRandom.Seed(1);
        Demo shown = DemoBrowser.Show(demo);
        for (int left = shown.FramesToScreenshot; left > 0; left--)
        {
            // Only the last three frames aren't skipped, and the save is requested before the very
            // last one runs.
            device.SkipsFrames = left > 3;
            if (left == 1)
                device.SaveNextFrame(Path.Combine(folder, name + ".png"));
            Game.Frame(1 / 30f);
        }
    }
    Game.Stop();
    return 0;
}

// Only the first entry is evaluated, so later names don't change Templates.Id.
Type first = options.Choose(demos).First().Demo;
DesktopProgram.Run("Gallery", options.Width, options.Height, device => DemoBrowser.Open(device, demos, Array.IndexOf(demos, first)));
return 0;
