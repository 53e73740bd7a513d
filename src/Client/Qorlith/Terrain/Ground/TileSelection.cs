namespace Qorlith;

/// <summary>The box that marks tapped tiles for a moment: a panel on the ground, and a glow in the ground's shader.</summary>
internal sealed class TileSelection(Panel? panel)
{
    private const int PanelUnitsPerTile = 256;
    private const string Keyword = "_SELECT_ON";

    private float hidesAt = -1;

    /// <param name="center">In the world; width and height are tiles.</param>
    public void Show(Vector3 center, int width, int height, float tileSize, float seconds)
    {
        if (panel != null)
        {
            panel.Enabled = panel.Owner.Active = true;
            panel.Owner.Position = center;
            if (panel.Owner.GetInChildren<TextureWidget>() is { } box)
                (box.Width, box.Height) = (width * PanelUnitsPerTile, height * PanelUnitsPerTile);
        }
        hidesAt = Clock.RealSeconds + seconds;
        Uniforms.Global.Set(Keyword, true);
        Uniforms.Global.Set("_SelectSetting", new Vector4(center.X, center.Z, tileSize * width / 2, tileSize * height / 2));
    }

    public void Update()
    {
        if (hidesAt >= 0 && Clock.RealSeconds >= hidesAt)
            Hide();
    }

    public void Hide()
    {
        // Not the panel alone: the next one above would go on drawing the box.
        if (panel != null)
            panel.Owner.Active = false;
        Uniforms.Global.Set(Keyword, false);
        hidesAt = -1;
    }
}
