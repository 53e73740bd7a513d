namespace Engine;

[Serialized]
public sealed class AnimatorState
{
    public string Name = "";
    public Clip? Clip;
    public float Speed = 1;

    /// <summary>The state that follows when the clip ends; empty stays in this one.</summary>
    public string Next = "";
}
