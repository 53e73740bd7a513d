using Qorlith;

/// <summary>
/// A square grid of an atlas's sprites, drawn as a diamond with tile (0, 0) at the bottom: columns run to the upper right, rows
/// to the upper left. Changes show after <see cref="CustomWidget.Refill"/>.
/// </summary>
public class TiledMap : CustomWidget
{
    private const int MaxMapSize = 1000;

    public int tileWidth = 60, tileHeight = 40;

    [Serialized] internal Atlas? mAtlas;

    /// <summary>For each sprite: its corners around a tile's centre, and in the texture.</summary>
    private readonly Dictionary<string, (Rect Area, Rect Uv)> quads = [];

    private Tile[,] tileList = new Tile[0, 0];

    /// <summary>Tiles a side. The grid gets its size when the widget is created; a smaller one draws only a part of it.</summary>
    [Serialized]
    public int mapSize
    {
        get;
        set => field = value is >= 0 and <= MaxMapSize
            ? value
            : throw new ArgumentException($"a map's size must be from 0 to {MaxMapSize}.");
    } = 44;

    public override Texture? Texture => mAtlas?.Texture;

    public override Material? Material => mAtlas?.Material;

    public Material? material => Material;

    /// <summary>A tile that is hidden keeps its sprite and colour.</summary>
    public void SetTile(int mapX, int mapY, string? sprite, Color color, bool visible)
    {
        ref Tile tile = ref tileList[mapY, mapX];
        tile = visible ? new Tile(sprite ?? "", color, true) : tile with { visible = false };
    }

    public void HideAllTile()
    {
        for (int row = 0; row < tileList.GetLength(0); row++)
        {
            for (int column = 0; column < tileList.GetLength(1); column++)
                tileList[row, column].visible = false;
        }
    }

    public override void OnFill(List<Vector3> positions, List<Vector2> uvs, List<uint> colors)
    {
        int size = Math.Min(mapSize, tileList.GetLength(0));
        for (int row = 0; row < size; row++)
        {
            for (int column = 0; column < size; column++)
            {
                if (tileList[row, column] is not { visible: true } tile)
                    continue;
                if (!quads.TryGetValue(tile.sprite, out var quad))
                {
                    MapLog.Skipped($"A tile with the unknown sprite \"{tile.sprite}\"");
                    continue;
                }
                (Rect area, Rect uv) = quad;
                float x = tileWidth * (column - row) / 2f, y = tileHeight * (column + row) / 2f;
                float left = area.X + x, right = area.Right + x, bottom = area.Y + y, top = area.Top + y;
                uint color = tile.color.ToBytes();
                positions.AddRange(new(left, bottom, 0), new(left, top, 0), new(right, top, 0), new(right, bottom, 0));
                uvs.AddRange(new(uv.X, uv.Y), new(uv.X, uv.Top), new(uv.Right, uv.Top), new(uv.Right, uv.Y));
                colors.AddRange(color, color, color, color);
            }
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (mAtlas?.Texture is not { } texture)
            return;
        foreach ((string name, AtlasEntry sprite) in mAtlas.Sprites)
        {
            Rect pixels = sprite.Area;
            var uv = new Rect(
                pixels.X / texture.Width, pixels.Y / texture.Height, pixels.Width / texture.Width, pixels.Height / texture.Height);
            quads[name] = (AreaInTile(sprite).SubRect(DrawRegion), uv);
        }
        tileList = new Tile[mapSize, mapSize];
    }

    /// <summary>The sprite with its padding fills the tile. One of an odd size loses a pixel, so that it stays centred on whole ones.</summary>
    private Rect AreaInTile(AtlasEntry sprite)
    {
        Edges padding = sprite.Padding;
        float width = sprite.Area.Width + padding.Left + padding.Right, height = sprite.Area.Height + padding.Bottom + padding.Top;
        float unitX = 1, unitY = 1;
        if (width >= 1 && height >= 1)
        {
            (unitX, unitY) = (tileWidth / width, tileHeight / height);
            padding.Right += (int)width % 2;
            padding.Top += (int)height % 2;
        }
        return new Rect(
            padding.Left * unitX - tileWidth / 2f,
            padding.Bottom * unitY - tileHeight / 2f,
            tileWidth - (padding.Left + padding.Right) * unitX,
            tileHeight - (padding.Bottom + padding.Top) * unitY);
    }

    private record struct Tile(string sprite, Color color, bool visible);
}
