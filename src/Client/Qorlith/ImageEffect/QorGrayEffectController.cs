/*
 * Draws its camera's image through a grey shader whose strength a real-time fade moves between 0
 * and 1. Starting a fade switches on the component and its owner; each update advances the amount,
 * and the post-process step passes it to the material.
 */
namespace Qorlith;

/// <summary>Greys its camera's image, at any quality.</summary>
public class QorGrayEffectController : Component
{
    /// <summary>From 0, in colour, to 1.</summary>
    public float grayScaleAmount;

    private Shader? mShader;
    private Material? mMaterial;
    private GrayFade fade;

    public static float easeInQuad(float start, float end, float value) => QorPostEffect.easeInQuad(start, end, value);

    /// <summary>Fades to grey, or back from it, in seconds of real time.</summary>
    public void ToGary(bool enable, float time)
    {
        grayScaleAmount = fade.Start(enable, time);
        Enabled = true;
        Owner.Active = true;
    }

    protected override void OnStart()
    {
        mShader = Shader.Find("tarsk/ImageEffect/Gray");
        if (mShader is { IsSupported: false })
            Enabled = false;
    }

    protected override void OnUpdate() => fade.Advance(ref grayScaleAmount);

    protected override void OnPostProcess(RenderTarget source, RenderTarget target)
    {
        if (mShader is not null)
            (mMaterial ??= new(mShader)).Uniforms.Set("_LuminosityAmount", grayScaleAmount);
        RenderPipeline.Blit(source, target, mMaterial);
    }

    /// <summary>
    /// The shader is kept, so the next image that is drawn makes a new material from it.
    /// </summary>
    protected override void OnDisabled()
    {
        mMaterial?.Destroy();
        mMaterial = null;
    }
}
