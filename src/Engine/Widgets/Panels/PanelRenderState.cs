namespace Engine;

/// <summary>The alpha and clipping that a panel and its enclosing panels apply to its widgets.</summary>
internal readonly record struct PanelRenderState
{
    private readonly float alpha;
    private readonly bool isOnScreen, isCutAway;
    private readonly Matrix toClip, toMask;
    private readonly Vector2 edges;
    private readonly SpriteAsset? mask;

    public PanelRenderState(Panel panel)
    {
        alpha = panel.AlphaInScene;
        isOnScreen = panel.IsOnScreen;
        Shader = Shader.Find(isOnScreen ? "Widget" : panel.CoversWorld ? "Widget Over World" : "Widget In World");
        Rect? visible = null;
        var softness = new Vector2(0, 0);
        for (Panel? at = panel; at is not null; at = at.Outer)
        {
            if (at.Clipping == ClipMode.None)
                continue;
            // The shader has one mask: the innermost. Others clip to their rectangles.
            if (at.Clipping == ClipMode.Mask && mask is null && at.Mask is not null)
            {
                (mask, toMask) = (at.Mask, Around(at, at.ClipRegion));
                continue;
            }
            Rect region = ReferenceEquals(at, panel) ? at.ClipRegion : Moved(at.ClipRegion, at, panel);
            visible = visible?.Intersection(region) ?? region;
            softness = at.Clipping == ClipMode.Soft && softness.LengthSquared == 0 ? at.Softness : softness;
        }
        if (visible is not { } area)
            return;
        // Clipped away by an enclosing panel. The shader would treat an empty area as no clipping.
        isCutAway = area.Width <= 0 || area.Height <= 0;
        toClip = Around(panel, area);
        // How many of its soft edges fit into half of the area.
        edges = new(area.Width / 2 / MathF.Max(0.01f, softness.X), area.Height / 2 / MathF.Max(0.01f, softness.Y));
    }

    public bool IsVisible => alpha > 0 && !isCutAway;

    /// <summary>For widgets without a material of their own; null when the content lacks it.</summary>
    public Shader? Shader { get; }

    public void SetOn(Uniforms uniforms)
    {
        uniforms.Set("_PanelAlpha", alpha);
        uniforms.Set("_OnScreen", isOnScreen);
        uniforms.Set("_WorldToClipArea", toClip);
        uniforms.Set("_ClipEdges", new Vector4(edges.X, edges.Y, 0, 0));
        uniforms.Set("_HasPanelMask", mask is not null);
        uniforms.Set("_WorldToMask", toMask);
        uniforms.Set("_MaskTex", mask?.Texture);
        Rect maskUv = mask?.Uv ?? default;
        uniforms.Set("_MaskRect", new Vector4(maskUv.X, maskUv.Y, maskUv.Width, maskUv.Height));
    }

    /// <summary>The transform from world space to a space in which the area goes from -1 to 1.</summary>
    private static Matrix Around(Panel panel, Rect area)
    {
        float width = MathF.Max(0.001f, area.Width / 2), height = MathF.Max(0.001f, area.Height / 2);
        var fit = new Matrix { M00 = 1 / width, M03 = -area.Center.X / width, M11 = 1 / height, M13 = -area.Center.Y / height, M33 = 1 };
        return fit * panel.Owner.WorldToLocal;
    }

    private static Rect Moved(Rect area, Panel from, Panel to)
    {
        Matrix transform = RelativeTransform.Between(from.Owner, to.Owner);
        Vector3 low = transform.TransformPoint(new(area.X, area.Y, 0)), high = transform.TransformPoint(new(area.Right, area.Top, 0));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
