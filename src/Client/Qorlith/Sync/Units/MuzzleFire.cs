/*
 * Attaches one pooled flash to the view for each weapon bone, up to the number of slots, and plays
 * them on firing. A bullet waiting in a fired slot is moved to the muzzle and made active. Release
 * hands the flashes back to the pool.
 */
namespace Qorlith;

/// <summary>The flashes of a view's weapon slots. Firing a slot also sets off the bullet that waits in it.</summary>
internal sealed class MuzzleFire
{
    private readonly QorUnit unit;
    private readonly QorSkillAsset?[] flashes = new QorSkillAsset?[QorUnit.MaxCastSkillNum];

    public MuzzleFire(QorUnit unit)
    {
        this.unit = unit;
        QorBakeTagBones? bones = unit.DriverBones ?? unit.Owner.GetInChildren<QorBakeTagBones>();
        for (int slot = 0; slot < Math.Min(bones?.TagBoneLength ?? 0, flashes.Length); slot++)
            flashes[slot] = Pooled.AttachAsset(unit.RifleFireName, unit.Owner);
    }

    /// <summary>Fires the first so many slots.</summary>
    public void Fire(int slots)
    {
        for (int slot = 0; slot < Math.Min(slots, flashes.Length); slot++)
        {
            if (flashes[slot] is not { } flash)
                continue;
            flash.Owner.Position = unit.WPPOS[slot];
            flash.Owner.Rotation = unit.WPDIR[slot];
            if (unit.BindBullteSkillInses[slot] is { _isDestroy: false, Bullet: { } bullet } shot)
            {
                // The flash must be turned first, because the bullet is pushed forward along the
                // flash's direction.
                bullet.Pos = unit.WPPOS[slot] + flash.Owner.Forward * unit.ButtleOffset;
                shot.IsActived = true;
            }
            // Frees the slot for the next bullet and keeps a second firing from moving this one
            // back to the muzzle.
            unit.BindBullteSkillInses[slot] = null;
            flash.Particle?.Active();
        }
    }

    public void Release()
    {
        for (int slot = 0; slot < flashes.Length; slot++)
            Pooled.Return(ref flashes[slot]);
    }
}
