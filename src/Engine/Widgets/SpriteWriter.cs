namespace Engine;

/// <summary>Makes the quads of a sprite.</summary>
internal readonly ref struct SpriteWriter(QuadList quads, SpriteAsset sprite, Color color)
{
    /// <summary>More than any screen has room for.</summary>
    private const int MostTiles = 1_000_000;

    public void WriteSimple(Rect area, Rect region) => quads.Add(WithoutPadding(area).SubRect(region), sprite.Uv.SubRect(region), color);

    public void WriteNineSlice(Rect area, bool fillsCenter)
    {
        area = WithoutPadding(area);
        Edges border = sprite.Border, uv = sprite.UvBorder;
        if (border.AreZero)
        {
            quads.Add(area, sprite.Uv, color);
            return;
        }
        // In a widget that is smaller than its borders, these shrink.
        float unit = sprite.PixelSize;
        float across = MathF.Min(unit, area.Width / MathF.Max(1, border.Left + border.Right));
        float along = MathF.Min(unit, area.Height / MathF.Max(1, border.Bottom + border.Top));
        Rect from = sprite.Uv;
        ReadOnlySpan<float> x = [area.X, area.X + border.Left * across, area.Right - border.Right * across, area.Right];
        ReadOnlySpan<float> y = [area.Y, area.Y + border.Bottom * along, area.Top - border.Top * along, area.Top];
        ReadOnlySpan<float> u = [from.X, from.X + uv.Left, from.Right - uv.Right, from.Right];
        ReadOnlySpan<float> v = [from.Y, from.Y + uv.Bottom, from.Top - uv.Top, from.Top];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var region = new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (region.Width > 0 && region.Height > 0 && (fillsCenter || row != 1 || column != 1))
                    quads.Add(region, new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), color);
            }
        }
    }

    /// <summary>From the upper left; the last ones are cropped.</summary>
    public void WriteTiles(Rect area)
    {
        Rect uv = sprite.Uv;
        Vector2 tile = sprite.FullSize;
        if (tile.X < 1 || tile.Y < 1)
            return;
        // Counted, because adding tile to tile never ends far out, where one is less than the next larger number.
        float columns = MathF.Ceiling((area.Width - 0.01f) / tile.X), rows = MathF.Ceiling((area.Height - 0.01f) / tile.Y);
        if (!(columns * rows <= MostTiles))
        {
            quads.Add(area, uv, color);
            return;
        }
        for (int row = 0; row < rows; row++)
        {
            float top = area.Top - row * tile.Y, height = MathF.Min(tile.Y, top - area.Y), v = height / tile.Y * uv.Height;
            for (int column = 0; column < columns; column++)
            {
                float left = area.X + column * tile.X, width = MathF.Min(tile.X, area.Right - left);
                quads.Add(new(left, top - height, width, height), new(uv.X, uv.Top - v, width / tile.X * uv.Width, v), color);
            }
        }
    }

    public void WriteFilled(Rect area, FillDirection direction, float amount)
    {
        area = WithoutPadding(area);
        if (amount <= 0)
            return;
        if (direction is FillDirection.Clockwise or FillDirection.CounterClockwise)
        {
            WriteRadial(area, direction == FillDirection.Clockwise ? 1 : -1, amount);
            return;
        }
        Rect region = direction switch
        {
            FillDirection.Right => new(0, 0, amount, 1),
            FillDirection.Left => new(1 - amount, 0, amount, 1),
            FillDirection.Up => new(0, 0, 1, amount),
            _ => new(0, 1 - amount, 1, amount),
        };
        quads.Add(area.SubRect(region), sprite.Uv.SubRect(region), color);
    }

    /// <summary>One slice per octant, so that no slice contains a corner of the area.</summary>
    private void WriteRadial(Rect area, int side, float amount)
    {
        float end = amount * 8;
        for (int eighth = 0; eighth < end; eighth++)
        {
            Vector2 from = OnEdge(eighth, side), to = OnEdge(MathF.Min(eighth + 1, end), side);
            Corner(area, default);
            Corner(area, from);
            Corner(area, to);
            Corner(area, to);
        }
    }

    /// <summary>A point on the edge of a square from -1 to 1, at an angle from the top in eighths of a circle.</summary>
    private static Vector2 OnEdge(float eighths, int side)
    {
        float angle = eighths * MathF.PI / 4, x = MathF.Sin(angle), y = MathF.Cos(angle);
        float maxDistance = MathF.Max(MathF.Abs(x), MathF.Abs(y));
        return new(x / maxDistance * side, y / maxDistance);
    }

    private void Corner(Rect area, Vector2 at)
    {
        Rect uv = sprite.Uv;
        float x = at.X / 2 + 0.5f, y = at.Y / 2 + 0.5f;
        quads.AddCorner(area.PointAt(x, y), uv.PointAt(x, y), color, WidgetSource.Texture);
    }

    /// <summary>The atlas has trimmed the sprite's transparent margin, but the widget's size includes it.</summary>
    private Rect WithoutPadding(Rect area)
    {
        Edges padding = sprite.Padding;
        if (padding.AreZero)
            return area;
        Vector2 full = sprite.FullSize / sprite.PixelSize;
        float x = area.Width / full.X, y = area.Height / full.Y;
        return new(
            area.X + padding.Left * x, area.Y + padding.Bottom * y,
            area.Width - (padding.Left + padding.Right) * x, area.Height - (padding.Bottom + padding.Top) * y);
    }
}
