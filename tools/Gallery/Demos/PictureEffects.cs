/*
 * Loads the first level's scene and plays a list of post-processing effects over it in an endless
 * round. OnCreate pairs each effect's name with an action that begins it and one that ends it.
 * OnUpdate picks the entry that is due from the time passed and switches when it changes, so a new
 * effect needs only a new entry.
 */
using Qorlith;

namespace Gallery.Demos;

/// <summary>The game's post-processing on a battlefield: one effect after another, for a few seconds each.</summary>
public sealed class PictureEffects : Demo
{
    private const float SecondsEach = 3;

    private (string Name, Action Begin, Action End)[] effects = [];
    private Label caption = null!;
    /// <summary>
    /// The index of the running effect, or -1 before the first, when there is nothing to end.
    /// </summary>
    private int shown = -1;
    private float seconds;

    public override int FramesToScreenshot => 70;

    protected override void OnCreate()
    {
        // The screens come first, since the caption is later placed under their root.
        GUIMgr screens = Startup.BeginScreens(TextManager.DefaultLanguage);
        GameSetting.instance.option.mQualityLevel = 2;
        SceneObject scene = Game.Content.Load<SceneObject>("level/ch01/scene/lv01_scene")!.Instantiate();
        scene.FindChild("FireLine")!.Active = false;
        // Three lamps in a row; they carry the mask lights for the night effect.
        foreach (float x in (ReadOnlySpan<float>)[6, 15, 24])
            AddLamp(new(x, 0.05f, 20));
        QorPostEffect post = scene.Get<SceneEntity>()!.PostEffect!;
        QorGrayEffectController gray = post.Add<QorGrayEffectController>();
        post.Bloom_Intensity = 1.6f;
        post.SetColorEffect("morning");
        effects =
        [
            ("Night, with masked lights", () => Night(post, isOn: true), () => Night(post, isOn: false)),
            ("Bloom", post.OpenBloomEffect, post.CloseBloomEffect),
            ("Live blur", () => post.OpenBlurEffect(false), post.CloseBlurEffect),
            ("Held blur", () => post.OpenBlurEffect(true), post.CloseBlurEffect),
            ("Destroyed", post.EnableDestroyEffect, post.DisableDestroyEffect),
            ("Grey", () => gray.ToGary(true, 1), () => gray.ToGary(false, 0.5f)),
        ];
        SceneObject text = Game.Content.Load<SceneObject>("ui/text")!.Instantiate(screens.UIRoot);
        // The copy takes the layer of the screen's root, with all its children.
        text.SetLayerRecursively(screens.UIRoot!.Layer);
        text.LocalPosition = new(0, -320, 0);
        caption = text.Get<Label>()!;
    }

    protected override void OnUpdate()
    {
        seconds += Clock.Delta;
        // Whole spans of three seconds, wrapped around the list: after 20 seconds that is 6, which
        // wraps to 0 with six effects.
        int due = (int)(seconds / SecondsEach) % effects.Length;
        if (due == shown)
            return;
        // The old effect must end before the new one begins. Both blurs are closed by the same
        // method, so the other order would shut the held blur at once.
        if (shown >= 0)
            effects[shown].End();
        shown = due;
        effects[shown].Begin();
        caption.Text = effects[shown].Name;
    }

    /// <summary>
    /// Color and mask are switched together; ending the night brings back the morning that OnCreate
    /// set.
    /// </summary>
    private static void Night(QorPostEffect post, bool isOn)
    {
        post.SetColorEffect(isOn ? "neight" : "morning");
        if (isOn)
            post.AddMask();
        else
            post.RemoveMask();
    }

    private static void AddLamp(Vector3 position)
    {
        // The lamp lies on the layer of the post effect's mask, found by its name.
        var lamp = new SceneObject("lamp") { Position = position, Layer = Layers.Find(QorPostEffect.PostMaskLayerName) };
        lamp.Add<MeshRenderer>().SharedMaterial = Game.Content.Load<Material>("level/lamplight");
        PostEffectMaskLight light = lamp.Add<PostEffectMaskLight>();
        (light.LightColor, light.LightDir, light.LightRange, light.LightForce) = (new(1, 0.85f, 0.55f), new(1, 12, 0), 40, 2.4f);
    }
}
