/*
 * Runs the shader's passes as chains of blits in which each step reads one texture and writes the
 * next, and the last writes to the caller's target. Settings travel as uniforms on the one shared
 * material, so each has to be set before the blit that reads it. Bloom and the shrunken blur meet
 * in the same two-step blur, and the mask reuses the grade. Temporary targets are acquired and
 * released inside the method that needs them.
 */
namespace Qorlith;

/// <summary>The passes of the shader "PostEffect", with the temporary render targets that each effect needs.</summary>
internal sealed class PostEffectPasses(Material material)
{
    private const int ColorPass = 0, BoxBlurPass = 1, GaussianBlurPass = 2, BloomBlurPass = 3, BloomSamplePass = 4, BloomCompositePass = 5;
    private const int MaskPass = 6, MaskBlendPass = 7, DestroyPass = 8;

    /// <summary>The glow is blurred at a sixteenth of the size.</summary>
    private const int BloomDownSample = 4;

    /// <param name="boost">Brightness, contrast, saturation and grey.</param>
    public void Grade(Texture source, RenderTarget target, Vector4 boost)
    {
        material.Uniforms.Set("_ColorBoost", boost);
        RenderPipeline.Blit(source, target, material, ColorPass);
    }

    /// <param name="downSample">From 2 on, the image is halved so often first; only then does the radius count.</param>
    public void Blur(Texture source, RenderTarget target, bool gaussian, int downSample, float radius)
    {
        int pass = gaussian ? GaussianBlurPass : BoxBlurPass;
        // With 0 or 1 the blur works at full size with a step of 1 and the radius is ignored. With
        // 2, an image 1920 wide is first shrunk to 480.
        if (downSample < 2)
            BlurBothWays(source, target, pass, 1);
        else
            BlurShrunk(source, target, pass, downSample, radius);
    }

    public void Bloom(Texture source, RenderTarget target, float threshold, float intensity, Color tint, float radius)
    {
        material.Uniforms.Set("_BloomThreshold", threshold);
        material.Uniforms.Set("_BloomIntensity", intensity);
        material.Uniforms.Set("_BloomTint", tint);
        // Two targets are needed because the blur reads one while it writes the other.
        RenderTarget bright = AcquireLike(source), glow = AcquireLike(source);
        RenderPipeline.Blit(source, bright, material, BloomSamplePass);
        BlurShrunk(bright, glow, BloomBlurPass, BloomDownSample, radius);
        // The composite reads the glow through this uniform besides its main input, so the glow
        // may be released only after that blit.
        material.Uniforms.Set("_BloomTex", glow);
        RenderPipeline.Blit(source, target, material, BloomCompositePass);
        RenderPipeline.ReleaseTarget(bright);
        RenderPipeline.ReleaseTarget(glow);
    }

    /// <summary>Shows the raw image in place of the graded one where the mask is light.</summary>
    public void Mask(Texture graded, RenderTarget target, Texture raw, Texture mask, float saturation)
    {
        RenderTarget plain = AcquireLike(graded), masked = AcquireLike(graded);
        // This overwrites the grade's uniform with neutral brightness and contrast and no grey,
        // keeping only the saturation. The graded image must therefore be finished before this
        // method is called.
        Grade(raw, plain, new(1, 1, saturation, 0));
        material.Uniforms.Set("_MaskTex", mask);
        RenderPipeline.Blit(plain, masked, material, MaskPass);
        material.Uniforms.Set("_Mask_Blend_Tex", masked);
        RenderPipeline.Blit(graded, target, material, MaskBlendPass);
        RenderPipeline.ReleaseTarget(plain);
        RenderPipeline.ReleaseTarget(masked);
    }

    public void Destroyed(Texture source, RenderTarget target) => RenderPipeline.Blit(source, target, material, DestroyPass);

    private static RenderTarget AcquireLike(Texture image) => RenderPipeline.AcquireTarget(image.Width, image.Height);

    private void BlurShrunk(Texture source, RenderTarget target, int pass, int downSample, float radius)
    {
        // The shift rounds down: 1920 by 1080 shifted by 4 gives 120 by 67. A side shorter than 16
        // would become 0, hence the minimum of 1.
        RenderTarget small = RenderPipeline.AcquireTarget(Math.Max(1, source.Width >> downSample), Math.Max(1, source.Height >> downSample));
        RenderPipeline.Blit(source, small);
        BlurBothWays(small, target, pass, radius);
        RenderPipeline.ReleaseTarget(small);
    }

    /// <summary>
    /// Blurs along x into a temporary image, then along y into the target. Both passes share one
    /// offset uniform, so it is set anew between the blits. The target may be larger than the
    /// source; the second blit then also enlarges the image.
    /// </summary>
    private void BlurBothWays(Texture source, RenderTarget target, int pass, float step)
    {
        RenderTarget across = AcquireLike(source);
        material.Uniforms.Set("_BlurOffsets", new Vector4(step, 0, 0, 0));
        RenderPipeline.Blit(source, across, material, pass);
        material.Uniforms.Set("_BlurOffsets", new Vector4(0, step, 0, 0));
        RenderPipeline.Blit(across, target, material, pass);
        RenderPipeline.ReleaseTarget(across);
    }
}
