namespace Qorlith;

/// <summary>
/// Puts single particles into the world-space emitter beside it: blood, scorch marks or the glow of a hit. Marks lie at the
/// height that this object had when it was created.
/// </summary>
public class QorBloodEmitter : Component
{
    private ParticleEmitter? mPsystem;
    private float mY;

    public void ShowBeaten(Vector3 pos) => mPsystem?.Emit(new ParticleOverrides { Position = pos }, 1);

    public void ShowBlood(Vector3 pos) => ShowBeaten(new(pos.X + GameRandom.Range(-1f, 1f), mY, pos.Z + GameRandom.Range(-1f, 1f)));

    public void ShowBoom(Vector3 pos, float size)
    {
        var mark = new ParticleOverrides
        {
            Position = pos with { Y = mY },
            Size = size + GameRandom.Range(-0.25f, 0.25f),
            Rotation = new Vector3(90, GameRandom.Range(0f, 359f), 0),
        };
        mPsystem?.Emit(mark, 1);
    }

    protected override void OnCreate() => (mPsystem, mY) = (Get<ParticleEmitter>(), Owner.Position.Y);
}
