namespace Qorlith;

/// <summary>Keeps a figure of the scenery busy: when one of its clips ends, another is drawn.</summary>
public class QorAnimRandomPlayer : Component
{
    private const float FadeSeconds = 0.3f;

    public ClipPlayer? Anim;
    public string[] Anims = [];

    /// <summary>Empty until the first is chosen.</summary>
    public string CurAnimName = "";

    protected override void OnStart() => Anim?.Play("idle01");

    protected override void OnUpdate()
    {
        if (Anim == null || Anims.Length == 0 || Anim.State(CurAnimName) is { Enabled: true })
            return;
        CurAnimName = Anims[GameRandom.Range(0, Anims.Length)];
        Anim.CrossFade(CurAnimName, FadeSeconds);
    }
}
