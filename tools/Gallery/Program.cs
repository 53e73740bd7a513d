using System.Globalization;
using Engine.Desktop;
using Gallery;

const int Width = 1280, Height = 720;

Log.Written += static line => Console.Error.WriteLine($"{line.Level}: {line.Text}\n{line.Stack}");
Type[] exhibits = [.. typeof(Exhibit).Assembly.GetTypes().Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Exhibit))).OrderBy(static type => type.Name)];

if (args is ["--pictures", var folder, ..])
{
    // One after another, with frames of fixed length: the same pictures each time.
    Directory.CreateDirectory(folder);
    var device = new DesktopDevice("Gallery", Width, Height);
    Game.Start(device);
    foreach (Type exhibit in exhibits.Where(type => args.Length == 2 || args.Contains(type.Name)))
    {
        Exhibit shown = Hall.Show(exhibit);
        for (int i = 0; i < shown.FramesToPicture; i++)
            Game.Frame(1 / 30f);
        device.SavePicture(Path.Combine(folder, exhibit.Name + ".png"));
    }
    Game.Stop();
    return;
}

int first = args.Length > 0 ? Array.FindIndex(exhibits, type => type.Name.Equals(args[0], StringComparison.OrdinalIgnoreCase)) : 0;
DesktopProgram.Run("Gallery", Width, Height, device => Hall.Open(device, exhibits, Math.Max(0, first)));
