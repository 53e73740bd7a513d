using Engine.Desktop;
using Gallery;

Log.Written += static line => Console.Error.WriteLine($"{line.Level}: {line.Text}\n{line.Stack}");
Type[] exhibits = [.. typeof(Exhibit).Assembly.GetTypes().Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(Exhibit))).OrderBy(static type => type.Name)];
var visit = new Visit(args);

if (visit.PictureFolder is { } folder)
{
    // One after another, with frames of fixed length: the same pictures each time.
    Directory.CreateDirectory(folder);
    var device = new DesktopDevice("Gallery", visit.Width, visit.Height);
    Game.Start(device);
    foreach ((string name, Type exhibit) in visit.Choose(exhibits))
    {
        Chance.Seed(1);
        Exhibit shown = Hall.Show(exhibit);
        for (int left = shown.FramesToPicture; left > 0; left--)
        {
            device.SkipsFrames = left > 3;
            Game.Frame(1 / 30f);
        }
        device.SavePicture(Path.Combine(folder, name + ".png"));
    }
    Game.Stop();
    return;
}

Type first = visit.Choose(exhibits).First().Exhibit;
DesktopProgram.Run("Gallery", visit.Width, visit.Height, device => Hall.Open(device, exhibits, Array.IndexOf(exhibits, first)));
