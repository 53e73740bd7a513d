/*
 * Builds the sprite names once on creation, then moves one frame number through the range of the
 * playing clip. Play picks a clip by name and shows its first frame; updates add up the elapsed
 * time until Step is due, which advances, loops, or ends the clip and chains to the next. Each
 * change of frame goes through Show, which also restarts the time.
 */
using System.Globalization;

/// <summary>Flips the sprite beside it through numbered sprites of its atlas, such as "fx00" to "fx11".</summary>
public class UIAtlasAnim : Component
{
    public string FrameSpritePrefix = "";

    public int TotalFrame;

    public UIAtlasClip[] Clips = [];

    public string AutoPlayClipName = "";

    private string[] frameSpriteNames = [];
    private Sprite? sprite;
    private UIAtlasClip? playing;
    private int frame;
    private float sinceStep;

    /// <summary>A name that no clip has changes nothing.</summary>
    public void Play(string name)
    {
        foreach (UIAtlasClip clip in Clips)
        {
            if (clip.clipName != name)
                continue;
            playing = clip;
            Show(clip.startFrame);
            return;
        }
    }

    protected override void OnCreate()
    {
        sprite = Get<Sprite>();
        // The width follows the count, not the highest index: 10 frames give "00" to "09".
        string digits = TotalFrame < 10 ? "0" : TotalFrame < 100 ? "00" : "000";
        // Any other count leaves no names: clips still run, but the sprite keeps its picture.
        if (TotalFrame is > 0 and < 1000)
            frameSpriteNames = [.. Enumerable.Range(0, TotalFrame).Select(NameOf)];

        string NameOf(int index) => FrameSpritePrefix + index.ToString(digits, CultureInfo.InvariantCulture);
    }

    protected override void OnStart()
    {
        if (AutoPlayClipName.Length > 0)
            Play(AutoPlayClipName);
    }

    protected override void OnUpdate()
    {
        if (Game.Input.Pressed.Contains(Key.A) && !UiEvents.IsTyping)
            Play("idle");
        if (Game.Input.Pressed.Contains(Key.S) && !UiEvents.IsTyping)
            Play("show");
        // An fps of 0 counts as 1; at 10 a step is due after 0.1 seconds.
        if (playing is { } clip && (sinceStep += Clock.Delta) >= 1f / Math.Max(clip.fps, 1))
            Step(clip);
    }

    /// <summary>One frame at most, however long the update took.</summary>
    private void Step(UIAtlasClip clip)
    {
        if (frame < clip.endFrame)
        {
            Show(frame + 1);
        }
        else if (clip.wrapMode == UIAtlasWrapMode.UIAWM_LOOP)
        {
            Show(clip.startFrame);
        }
        else
        {
            // Cleared first, so that the clip stays ended when no clip has the next name.
            playing = null;
            if (clip.endPlayClipName.Length > 0)
                Play(clip.endPlayClipName);
        }
    }

    private void Show(int index)
    {
        (frame, sinceStep) = (index, 0);
        if (sprite != null && index >= 0 && index < frameSpriteNames.Length)
            sprite.SpriteName = frameSpriteNames[index];
    }
}
