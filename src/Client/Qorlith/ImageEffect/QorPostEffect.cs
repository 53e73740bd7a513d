namespace Qorlith;

/// <summary>
/// Grades, blurs and greys the picture of its camera. It can't do so yet: it keeps what scenes say, and doesn't offer itself
/// to the screens.
/// </summary>
public class QorPostEffect : Component
{
    public float Bloom_Threshold, Bloom_Intensity;
    public float Color_Brightness = 1, Color_Contrast = 1, Color_Saturate = 1;
    public int Blur_DownSample = 1;

    /// <summary>Whether the picture is blurred now.</summary>
    public bool mEnableBlurEffect;

    public void CloseBlurEffect()
    {
    }

    public void EnableDestroyEffect()
    {
    }

    public void DisableDestroyEffect()
    {
    }

    public void TweenGary(bool enable, float time)
    {
    }
}
