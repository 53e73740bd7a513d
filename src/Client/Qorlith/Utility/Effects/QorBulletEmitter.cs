namespace Qorlith;

/// <summary>Draws all bullets of a battle as the particles of one emitter, lying flat along their direction.</summary>
public class QorBulletEmitter : Component
{
    /// <summary>Out of sight, until a muzzle fires it.</summary>
    private static readonly Vector3 waitingPosition = new(0, -100, 0);

    public ParticleEmitter? PSystem;

    private readonly List<QorBullet> mBullets = [];
    private readonly Stack<QorBullet> free = [];

    /// <returns>Null without an emitter.</returns>
    public QorBullet? Emit(Vector3 size, Color color)
    {
        if (PSystem == null)
            return null;
        QorBullet bullet = free.TryPop(out QorBullet? used) ? used : new(this);
        (bullet.isALive, bullet.Pos, bullet.Dir) = (true, waitingPosition, Vector3.Forward);
        bullet.Size = bullet.StartSize = size;
        bullet.alpha = bullet.StartAlpha = color.A;
        bullet.color = color;
        mBullets.Add(bullet);
        return bullet;
    }

    public void DestroyBullet(QorBullet bullet)
    {
        if (mBullets.Remove(bullet))
            free.Push(bullet);
    }

    /// <summary>Bullets and particles are matched by index; bullets beyond the emitter's limit aren't drawn.</summary>
    public void UpdateBullets()
    {
        if (PSystem == null)
            return;
        PSystem.Emit(mBullets.Count - PSystem.Count);
        Matrix toEmitter = PSystem.WorldSpace ? Matrix.Identity : PSystem.Owner.WorldToLocal;
        Span<Particle> particles = PSystem.Particles;
        for (int i = 0; i < particles.Length; i++)
        {
            if (i < mBullets.Count)
                Write(mBullets[i], toEmitter, ref particles[i]);
            else
                particles[i].Lifetime = -1;
        }
    }

    /// <summary>Degrees about z that rotate a quad lying on the ground from the forward axis to a direction.</summary>
    internal static float HeadingOf(Vector3 dir) => Vector3.Angle(Vector3.Forward, dir) * (dir.X < 0 ? 1 : -1);

    protected override void OnLateUpdate() => UpdateBullets();

    protected override void OnDestroyed()
    {
        PSystem = null;
        mBullets.Clear();
    }

    private static void Write(QorBullet bullet, in Matrix toEmitter, ref Particle particle)
    {
        particle.Velocity = Vector3.Zero;
        particle.Lifetime = bullet.isALive ? 1 : -1;
        particle.Position = toEmitter.TransformPoint(bullet.Pos);
        particle.Rotation = new(90, 0, HeadingOf(bullet.Dir));
        particle.Color = bullet.color.WithAlpha(bullet.StartAlpha > 0 ? bullet.alpha / bullet.StartAlpha : 0);
        particle.Size = bullet.Size;
    }
}
