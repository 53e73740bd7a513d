/// <summary>Gives a renderer back the baked light that it had in its scene.</summary>
public class LightmapConf : Component
{
    public Renderer? lightmapRenderer;
    public int lightmapIndex;
    public Vector4 lightmapScaleOffset;

    protected override void OnCreate()
    {
        if (lightmapRenderer != null)
            (lightmapRenderer.LightMapIndex, lightmapRenderer.LightMapScaleOffset) = (lightmapIndex, lightmapScaleOffset);
    }
}
