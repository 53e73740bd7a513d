/*
 * Reads the command line in the constructor and throws FormatException with the usage text for an
 * option that it can't take. Bare words are kept as names, which Choose later turns into demo
 * types. Size and folder become properties, while language and script go straight into static
 * members of Templates.
 */
using System.Globalization;
using Gallery.Demos;

namespace Gallery;

/// <summary>The command line.</summary>
internal sealed class GalleryOptions
{
    public const string Usage = """
        Usage: Gallery [NAME...] [--screenshots FOLDER] [--size 1280x720] [--language EN] [--run SCRIPT]

        A name is that of a demo, or the id of any template, such as prefabs/menus/options.
        With --screenshots, a screenshot of each goes to that folder and no window stays open.
        """;

    private readonly List<string> names = [];

    /// <exception cref="FormatException">An option is unknown or lacks its value.</exception>
    public GalleryOptions(string[] arguments)
    {
        // An option uses up the argument after it, so i moves twice for it.
        for (int i = 0; i < arguments.Length; i++)
        {
            if (!arguments[i].StartsWith("--"))
                names.Add(arguments[i]);
            else
                Take(arguments[i], ++i < arguments.Length ? arguments[i] : throw new FormatException(Usage));
        }
    }

    public string? ScreenshotFolder { get; private set; }

    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    /// <summary>The chosen demos, each with the name of its screenshot.</summary>
    public IEnumerable<(string Name, Type Demo)> Choose(Type[] demos)
    {
        if (names.Count == 0)
            return demos.Select(static demo => (demo.Name, demo));
        // Runs lazily: Templates.Id is set only when an entry is reached, so each one has to be
        // shown before the next is taken. With a list made in advance, all templates would see the
        // last id.
        return names.Select(name =>
        {
            if (Array.Find(demos, demo => demo.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } demo)
                return (demo.Name, demo);
            // No demo has this name, so it is taken as a template's id: prefabs/menus/options is
            // then named options.
            Templates.Id = name;
            return (Path.GetFileName(name), typeof(Templates));
        });
    }

    private void Take(string option, string value)
    {
        switch (option)
        {
            case "--screenshots":
                ScreenshotFolder = value;
                break;
            // A value such as 1280 has no second part, so it ends in the default case with the
            // usage text.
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
                throw new FormatException(Usage);
        }
    }
}
