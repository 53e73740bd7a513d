/*
 * Chooses for each frame which passes run on the camera's image, going by switches that other code
 * opens and closes. Those calls count only while the shader is supported and the quality is above
 * 0; opening an effect also enables the component. Each update advances the grey fade, the mask
 * camera and the change of grade, and the post-process step reads the results. Saving the options
 * checks the quality again and ends any blur.
 */
namespace Qorlith;

/// <summary>
/// The post-processing of a scene's main camera: a colour grade, and on top of it one of blur, bloom, light mask and the look
/// of destruction, in this order of precedence. It is off at the lowest quality, and the mask needs the highest.
/// </summary>
public class QorPostEffect : Component
{
    public static string PostMaskLayerName = "PostMask";

    public bool mEnableBloomEffect;
    public float Bloom_Threshold = 0.377f, Bloom_Intensity = 0.52f;
    public Color Bloom_Tint = Color.White;

    public bool mEnableBlurEffect;
    public bool Blur_Gaussian = true;

    /// <summary>From 2 on, the image is halved so often before it is blurred.</summary>
    public int Blur_DownSample = 1;

    public float Blur_Radius = 1;

    public bool mEnableColorEffect = true;
    public bool mEnableDesEffect;
    public float Color_Brightness = 1.05f, Color_Contrast = 1.03f, Color_Saturate = 1.5f, Color_Gray;

    /// <summary>Seconds from one named grade to the next.</summary>
    public float ColorEffectTime = 1;

    private static readonly ColorEffectCfg[] Grades =
    [
        new() { name = "morning", Color_Brightness = 1, Color_Contrast = 1, Color_Saturate = 1 },
        new() { name = "neight", Color_Brightness = 0.45f, Color_Contrast = 0.886f, Color_Saturate = 0.25f },
    ];

    /// <summary>Null where the device can't do the effects.</summary>
    private PostEffectPasses? passes;

    /// <summary>
    /// mEnabled holds what the quality setting permits; the component's own Enabled also depends on
    /// whether there is work.
    /// </summary>
    private bool mEnabled = true, mEnableMaskEffect = true, mEnableStaticHlur;
    private RenderTarget? mStaticHlurImage;
    private MaskCamera? mask;
    private int mMaskCount;
    private GrayFade grayFade;
    /// <summary>
    /// The grade in force and the one being approached. During a change the first stays the
    /// starting point, and it takes over the second only at the end.
    /// </summary>
    private ColorEffectCfg? mCurEffect, mNewEffect;
    private bool mNeedUpdateEffect;
    private float mColorEffectTime;

    public bool EnableBlurEffect => mEnableBlurEffect;
    public bool EnableColorEffect => mEnableColorEffect;
    public bool EnablDestroyEffect => mEnableDesEffect;

    private bool CanSwitch => passes is not null && mEnabled;
    /// <summary>
    /// The mask and the look of destruction don't count, as Render draws them only on top of a
    /// grade.
    /// </summary>
    private bool HasWork => mEnableColorEffect || mEnableBlurEffect || mEnableBloomEffect;

    /// <summary>
    /// Starts slowly: from 1 to 0, half the time gives 0.75.
    /// </summary>
    public static float easeInQuad(float start, float end, float value) => (end - start) * value * value + start;

    public static float easeInQuart(float start, float end, float value) => (end - start) * value * value * value * value + start;

    /// <param name="enable_static">Blurs one frame and shows that until the blur is closed.</param>
    public void OpenBlurEffect(bool enable_static)
    {
        // While the blur is open, a further call leaves its mode alone; to go from a live to a
        // held blur, close it first.
        if (Open(ref mEnableBlurEffect))
            mEnableStaticHlur = enable_static;
    }

    public void CloseBlurEffect()
    {
        Close(ref mEnableBlurEffect);
        // The close may have been refused, so the held frame is given up only if the blur is
        // really off.
        if (!mEnableBlurEffect)
            ReleaseHeldImage();
    }

    public void OpenColorEffect() => Open(ref mEnableColorEffect);
    public void CloseColorEffect() => Close(ref mEnableColorEffect);
    public void OpenBloomEffect() => Open(ref mEnableBloomEffect);
    public void CloseBloomEffect() => Close(ref mEnableBloomEffect);
    public void EnableDestroyEffect() => Open(ref mEnableDesEffect);
    public void DisableDestroyEffect() => Close(ref mEnableDesEffect);

    /// <summary>Fades to grey, or back from it, in seconds of real time.</summary>
    public void TweenGary(bool enable, float time)
    {
        if (!CanSwitch || !mEnableColorEffect)
            return;
        // The grey jumps to the opposite end first: a fade to grey starts from 0 even if the image
        // was already partly grey.
        Color_Gray = grayFade.Start(enable, time);
        Enabled = true;
        Owner.Active = true;
    }

    /// <summary>The mask is drawn while it has a user.</summary>
    public void AddMask()
    {
        if (mEnableMaskEffect)
            mMaskCount++;
    }

    public void RemoveMask()
    {
        // A user that came while the mask was disallowed wasn't counted, so its removal could
        // otherwise take the count below 0.
        if (mEnableMaskEffect)
            mMaskCount = Math.Max(0, mMaskCount - 1);
    }

    /// <summary>Goes over to a named grade; the first that is chosen applies at once.</summary>
    public void SetColorEffect(string name)
    {
        if (Array.Find(Grades, grade => grade.name == name) is not { } chosen || chosen == mCurEffect)
            return;
        // With no second grade set, AdvanceGrade takes the progress as 1, so the first choice
        // lands in a single update.
        if (mCurEffect is null)
            mCurEffect = chosen;
        else
            mNewEffect = chosen;
        (mNeedUpdateEffect, mColorEffectTime) = (true, 0);
    }

    protected override void OnCreate()
    {
        if (Shader.Find("PostEffect") is not { IsSupported: true } shader)
        {
            // The passes stay null here, which makes the switches refuse and the post-process step
            // return at once.
            Enabled = false;
            return;
        }
        if (GUIMgr.Instance != null)
            GUIMgr.Instance.PostEffect = this;
        passes = new(new Material(shader));
        GameSetting.instance.NoticeSaveOptions += CheckQualityLevel;
        // Needs the passes, since closing the bloom is refused without them, and must precede the
        // mask: until the quality is read, the mask counts as allowed.
        CheckQualityLevel();
        UpdateMask();
    }

    protected override void OnUpdate()
    {
        // The switches are public fields and can be cleared without a call to Close, so the update
        // checks for itself.
        if (!HasWork)
        {
            Enabled = false;
            return;
        }
        grayFade.Advance(ref Color_Gray);
        UpdateMask();
        if (DeveloperKeys.WasPressed(Key.N))
            SetColorEffect("neight");
        if (DeveloperKeys.WasPressed(Key.M))
            SetColorEffect("morning");
        if (mNeedUpdateEffect)
            AdvanceGrade();
    }

    protected override void OnPostProcess(RenderTarget source, RenderTarget target)
    {
        if (passes is null)
            return;
        if (mEnableBlurEffect && mEnableStaticHlur)
        {
            // Only the first frame after opening is rendered; later ones copy the held image,
            // which is kept until the blur ends or the options are saved.
            if (mStaticHlurImage is null)
                Render(passes, source, mStaticHlurImage = RenderPipeline.AcquireTarget(source.Width, Screen.WorldHeight));
            RenderPipeline.Blit(mStaticHlurImage, target);
        }
        else
        {
            Render(passes, source, target);
        }
    }

    /// <summary>
    /// The mask has a camera of its own, which would otherwise stay on once the updates stop.
    /// </summary>
    protected override void OnDisabled() => mask?.Update(isWanted: false);

    protected override void OnDestroyed()
    {
        // If OnCreate left before subscribing, removing the absent handler does nothing.
        GameSetting.instance.NoticeSaveOptions -= CheckQualityLevel;
        ReleaseHeldImage();
        mask?.Release();
    }

    private void Render(PostEffectPasses passes, RenderTarget source, RenderTarget target)
    {
        if (!mEnableColorEffect)
        {
            if (!TryBlurOrBloom(passes, source, target))
                RenderPipeline.Blit(source, target);
            return;
        }
        var boost = new Vector4(Color_Brightness, Color_Contrast, Color_Saturate, Color_Gray);
        Texture? maskImage = mask?.Image;
        // A grade alone goes straight to the target and needs no temporary image.
        if (!mEnableBlurEffect && !mEnableBloomEffect && maskImage is null && !mEnableDesEffect)
        {
            passes.Grade(source, target, boost);
            return;
        }
        RenderTarget graded = RenderPipeline.AcquireTarget(source.Width, Screen.WorldHeight);
        passes.Grade(source, graded, boost);
        // At least one effect is on by now, so if neither blur nor bloom has drawn and there is no
        // mask image, the look of destruction is what remains.
        if (!TryBlurOrBloom(passes, graded, target))
        {
            if (maskImage is not null)
                passes.Mask(graded, target, source, maskImage, Color_Saturate);
            else
                passes.Destroyed(graded, target);
        }
        RenderPipeline.ReleaseTarget(graded);
    }

    /// <summary>
    /// Returns whether it has drawn to the target; if not, the caller must. Blur wins over bloom,
    /// and both use the blur's radius.
    /// </summary>
    private bool TryBlurOrBloom(PostEffectPasses passes, RenderTarget source, RenderTarget target)
    {
        if (mEnableBlurEffect)
            passes.Blur(source, target, Blur_Gaussian, Blur_DownSample, Blur_Radius);
        else if (mEnableBloomEffect)
            passes.Bloom(source, target, Bloom_Threshold, Bloom_Intensity, Bloom_Tint, Blur_Radius);
        return mEnableBlurEffect || mEnableBloomEffect;
    }

    /// <returns>Whether the effect was off and is on now.</returns>
    private bool Open(ref bool effect)
    {
        if (!CanSwitch || effect)
            return false;
        effect = Enabled = true;
        return true;
    }

    private void Close(ref bool effect)
    {
        if (!CanSwitch)
            return;
        effect = false;
        if (!HasWork)
            Enabled = false;
    }

    private void CheckQualityLevel()
    {
        int quality = GameSetting.instance.option.mQualityLevel;
        (mEnabled, mEnableMaskEffect) = (quality > 0, quality == 2);
        if (quality == 1)
            CloseBloomEffect();
        // Cleared directly, because Close would refuse at quality 0.
        mEnableBlurEffect = false;
        ReleaseHeldImage();
        // Comes last, since closing the bloom may have disabled the component. If there is no
        // work, the next update disables it again.
        Enabled = mEnabled;
    }

    private void ReleaseHeldImage()
    {
        if (mStaticHlurImage is not null)
            RenderPipeline.ReleaseTarget(mStaticHlurImage);
        mStaticHlurImage = null;
    }

    private void UpdateMask()
    {
        // Made once, when the mask is first allowed, and then kept. Making it takes the mask layer
        // away from the main camera, so those lights vanish from the normal image.
        if (mask is null && mEnableMaskEffect && Owner.Get<Camera>() is { } camera)
            mask = new(camera, Layers.Mask(PostMaskLayerName));
        mask?.Update(mEnableMaskEffect && mMaskCount > 0);
    }

    /// <summary>
    /// Runs only after SetColorEffect, which guarantees a current grade. Halfway from "morning" to
    /// "neight" the eased share is 0.5 to the fourth power, 0.0625, so brightness has gone from 1
    /// to about 0.966.
    /// </summary>
    private void AdvanceGrade()
    {
        ColorEffectCfg from = mCurEffect!, to = mNewEffect ?? from;
        mColorEffectTime += GameTime.deltaTime;
        // The comparison comes before the division, so a duration of 0 finishes at once. The end
        // is exactly 1, on which the test below relies.
        float progress = mNewEffect is null || mColorEffectTime >= ColorEffectTime ? 1 : mColorEffectTime / ColorEffectTime;
        Color_Brightness = easeInQuart(from.Color_Brightness, to.Color_Brightness, progress);
        Color_Contrast = easeInQuart(from.Color_Contrast, to.Color_Contrast, progress);
        Color_Saturate = easeInQuart(from.Color_Saturate, to.Color_Saturate, progress);
        if (progress == 1)
            (mCurEffect, mNewEffect, mNeedUpdateEffect) = (to, null, false);
    }
}
