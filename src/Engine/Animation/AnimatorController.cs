namespace Engine;

/// <summary>Clips of which one leads to the next, for a <see cref="StateAnimator"/>. It begins with the first.</summary>
public sealed class AnimatorController : DataAsset
{
    public AnimatorState[] States = [];
}
