using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace ContentTool.Pictures;

/// <summary>Packs sprites into one texture, as an atlas for widgets.</summary>
public sealed class SpriteSheet
{
    /// <summary>Screens are 720 units high, and should be sharp at twice that resolution.</summary>
    private const int PixelsPerUnit = 2;

    private const int Width = 1024, Gap = 8;

    private readonly List<(string Name, int Width, int Height, float Unit, int[] Border, Action<Drawing> Draw)> sprites = [];

    /// <summary>The source file that draws a sprite, by the sprite's name.</summary>
    private readonly Dictionary<string, string> sources = [];

    /// <summary>A simple sprite.</summary>
    /// <param name="size">How large it usually is on a screen.</param>
    /// <param name="space">How many of the drawing's own units that is.</param>
    public void Add(string name, int size, float space, Action<Drawing> draw, [CallerFilePath] string source = "")
    {
        Claim(name, source);
        sprites.Add((name, size * PixelsPerUnit, size * PixelsPerUnit, size * PixelsPerUnit / space, [], draw));
    }

    /// <summary>A nine-slice sprite: its corners stay as they are, the rest is stretched.</summary>
    /// <param name="border">The width of what isn't stretched: left, right, bottom, top.</param>
    public void AddFrame(string name, int width, int height, int[] border, Action<Drawing> draw, [CallerFilePath] string source = "")
    {
        Claim(name, source);
        sprites.Add((name, width * PixelsPerUnit, height * PixelsPerUnit, PixelsPerUnit, border, draw));
    }

    /// <summary>Draws them all, and arranges them in rows.</summary>
    public void AddTo(ContentFiles made, string id)
    {
        var drawings = new Drawing[sprites.Count];
        Parallel.For(0, drawings.Length, i =>
        {
            drawings[i] = new(sprites[i].Width, sprites[i].Height, sprites[i].Unit);
            sprites[i].Draw(drawings[i]);
        });
        (int X, int Y)[] places = Arrange(out int height);
        var canvas = new Canvas(Width, height);
        var entries = new JsonObject();
        for (int i = 0; i < drawings.Length; i++)
        {
            canvas.Add(drawings[i], places[i].X, places[i].Y, Gap / 2);
            entries.Add(sprites[i].Name, Entry(i));
        }
        made.Add(id, ".png", canvas.ToPng());
        made.Add(id, ".json", new JsonObject { ["type"] = "Atlas", ["texture"] = id, ["pixelSize"] = 1f / PixelsPerUnit, ["sprites"] = entries }.ToJsonString());

        JsonObject Entry(int i)
        {
            var entry = new JsonObject { ["area"] = new JsonArray(places[i].X, places[i].Y, sprites[i].Width, sprites[i].Height) };
            if (sprites[i].Border is [var left, var right, var bottom, var top])
            {
                entry["border"] = new JsonObject
                {
                    ["left"] = left * PixelsPerUnit,
                    ["right"] = right * PixelsPerUnit,
                    ["bottom"] = bottom * PixelsPerUnit,
                    ["top"] = top * PixelsPerUnit,
                };
            }
            return entry;
        }
    }

    private void Claim(string name, string source)
    {
        source = Path.GetFileName(source);
        if (!sources.TryAdd(name, source))
            throw new ArgumentException($"Two sprites are called \"{name}\", one in {sources[name]} and one in {source}: each needs a name of its own.");
    }

    /// <summary>The tallest first, so that each row holds sprites of about the same height.</summary>
    private (int X, int Y)[] Arrange(out int height)
    {
        var places = new (int X, int Y)[sprites.Count];
        int x = Gap / 2, y = Gap / 2, row = 0;
        foreach (int i in Enumerable.Range(0, sprites.Count).OrderByDescending(i => sprites[i].Height))
        {
            if (x + sprites[i].Width + Gap / 2 > Width)
                (x, y, row) = (Gap / 2, y + row + Gap, 0);
            places[i] = (x, y);
            x += sprites[i].Width + Gap;
            row = Math.Max(row, sprites[i].Height);
        }
        height = y + row + Gap / 2;
        return places;
    }
}
