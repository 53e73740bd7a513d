/*
 * Holds a grade's brightness, contrast and saturation, which start at 1.05, 1.03 and 1.5 unless
 * set.
 */
namespace Qorlith;

/// <summary>A named colour grade.</summary>
[Serialized]
public class ColorEffectCfg
{
    public string name = "";
    public float Color_Brightness = 1.05f, Color_Contrast = 1.03f, Color_Saturate = 1.5f;
}
