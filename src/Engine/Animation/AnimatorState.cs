namespace Engine;

[Serialized]
public sealed class AnimatorState
{
    public string Name = "";
    public Clip? Clip;
    public float Speed = 1;

    /// <summary>The state that follows once the clip's time is over; empty stays in this one.</summary>
    public string Next = "";
}
