/// <summary>A scene's colour grading.</summary>
[Serialized]
public class PostEffectTypeParam
{
    public float Bloom_Threshold, Bloom_Intensity, Color_Brightness, Color_Contrast, Color_Saturate;
}
