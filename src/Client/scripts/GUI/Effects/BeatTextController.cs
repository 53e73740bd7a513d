/// <summary>Destroys its object, such as a damage number, once its clip has stopped.</summary>
public class BeatTextController : Component
{
    public ClipPlayer? Anim;

    protected override void OnUpdate()
    {
        if (Anim != null && !Anim.IsPlaying)
            Owner.Destroy();
    }
}
