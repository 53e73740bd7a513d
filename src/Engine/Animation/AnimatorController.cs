namespace Engine;

/// <summary>A state machine of clips for a <see cref="StateAnimator"/>. It starts in the first state.</summary>
public sealed class AnimatorController : DataAsset
{
    public AnimatorState[] States = [];
}
