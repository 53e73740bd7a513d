/// <summary>A named range of the frames of a <see cref="UIAtlasAnim"/>.</summary>
[Serialized]
public class UIAtlasClip
{
    public string clipName = "";

    /// <summary>Both are shown.</summary>
    public int startFrame, endFrame;

    public uint fps;

    public UIAtlasWrapMode wrapMode;

    /// <summary>The clip that follows this one's end.</summary>
    public string endPlayClipName = "";
}
