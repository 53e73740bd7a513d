using System.Globalization;
using Gallery.Demos;

namespace Gallery;

/// <summary>
/// What a visitor asks for:
/// <code>Gallery [NAMES] [--pictures FOLDER] [--size 1280x720] [--language EN] [--run SCRIPT]</code>
/// A name is that of an exhibit or the id of any template, such as "prefabs/menus/options". With a folder, pictures go there
/// and no window stays open.
/// </summary>
internal sealed class GalleryOptions
{
    private readonly List<string> names = [];

    public GalleryOptions(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            if (!arguments[i].StartsWith("--"))
                names.Add(arguments[i]);
            else if (i + 1 < arguments.Length)
                Take(arguments[i], arguments[++i]);
        }
    }

    public string? PictureFolder { get; private set; }

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    /// <summary>What the visitor wants to see, each with the name of its picture.</summary>
    public IEnumerable<(string Name, Type Exhibit)> Choose(Type[] demos)
    {
        if (names.Count == 0)
            return demos.Select(static demo => (demo.Name, demo));
        return names.Select(name =>
        {
            if (Array.Find(demos, demo => demo.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } demo)
                return (demo.Name, demo);
            Templates.Id = name;
            return (Path.GetFileName(name), typeof(Templates));
        });
    }

    private void Take(string option, string value)
    {
        switch (option)
        {
            case "--pictures":
                PictureFolder = value;
                break;
            case "--size" when value.Split('x') is [var width, var height]:
                (Width, Height) = (int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture));
                break;
            case "--language":
                Templates.Language = value;
                break;
            case "--run":
                Templates.Script = value;
                break;
            default:
                throw new ArgumentException($"The gallery doesn't know {option} {value}.");
        }
    }
}
