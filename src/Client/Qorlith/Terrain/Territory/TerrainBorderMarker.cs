namespace Qorlith;

/// <summary>
/// Territory borders as a texture of three by three texels a tile, for ground shaders that draw them by themselves. The map's
/// own shaders don't: it uses <see cref="TerrainMarkerBoxDrawer"/>.
/// </summary>
public class TerrainBorderMarker
{
    private const int TexelsPerTile = 3;
    private const int AtlasSide = 4;

    private readonly WorldData mWorld;
    private readonly Texture mMarkerTex;
    private bool mNeedApply;

    public TerrainBorderMarker(WorldData world)
    {
        mWorld = world;
        int side = TexelsPerTile * world.LogicWCount;
        mMarkerTex = new(side, side) { PointFiltered = true };
        InitShaderParam();
        UpdateShaderParam();
    }

    public void InitShaderParam()
    {
        var settings = new Vector4(AtlasSide, AtlasSide, mMarkerTex.Width, mWorld.LogicBlockSize / TexelsPerTile);
        Uniforms.Global.Set("_BorderMarkerSettings", settings);
        Uniforms.Global.Set("_BorderMarkersGraphic", mWorld.BorderMarkerTex);
    }

    public void UpdateShaderParam() => Uniforms.Global.Set("_BorderMarkersPositionData", mMarkerTex);

    /// <summary>Clears a tile.</summary>
    public void SetMarkerType(Vec2Int lpos) => SetMarkerType(lpos, stackalloc int[TexelsPerTile * TexelsPerTile], Color.Clear);

    /// <param name="itypes">Row by row. A texel's alpha carries its type, as a share of all types.</param>
    public void SetMarkerType(Vec2Int lpos, ReadOnlySpan<int> itypes, Color b_color)
    {
        for (int i = 0; i < TexelsPerTile * TexelsPerTile; i++)
        {
            int column = TexelsPerTile * lpos.x + i % TexelsPerTile, row = TexelsPerTile * lpos.y + i / TexelsPerTile;
            mMarkerTex.Pixels[row * mMarkerTex.Width + column] = b_color.WithAlpha((float)itypes[i] / mWorld.MarkerTypeCount).ToBytes();
        }
        mNeedApply = true;
    }

    public void ClearAllMarkers()
    {
        Array.Clear(mMarkerTex.Pixels);
        mNeedApply = true;
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (!mNeedApply)
            return;
        mMarkerTex.MarkDirty();
        UpdateShaderParam();
        mNeedApply = false;
    }

    public void Destroy() => mMarkerTex.Destroy();
}
