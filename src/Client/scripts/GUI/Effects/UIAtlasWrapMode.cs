/// <summary>
/// Decides whether a clip loops or ends after its last frame.
/// </summary>
public enum UIAtlasWrapMode
{
    UIAWM_Normal,
    UIAWM_LOOP,
}
