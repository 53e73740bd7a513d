namespace Qorlith;

/// <summary>
/// Flies a bullet and stretches its streak. A new bullet is below the ground: it waits in a weapon slot of its shooter, whose
/// attack clip puts it at the muzzle. One that finds no free slot is never seen.
/// </summary>
public class QorBulletPosSyncer(QorBullteSkillIns ins) : QorSynchronizer<OrvSKillMsg>
{
    /// <summary>Units in a second for each unit of a weapon's speed; a little less than the simulation's, so that none overshoots.</summary>
    private const float SpeedFactor = 0.018f;

    private bool mIsBinding;
    private QorUnit? shooter;

    /// <summary>Since its streak began, which would otherwise run ahead of it.</summary>
    private float flown;

    public override void Sync(OrvSKillMsg msg)
    {
        ins.Bullet?.Dir = msg.Dir;
        (ins.BulletHitting, ins.Speed) = (msg.Hitting, msg.Speed);
        if (mIsBinding)
            return;
        mIsBinding = true;
        if (Park(msg.BindUnitID) || ins.IsActived)
            return;
        ins.IsActived = true;
        ins.Bullet?.Pos = msg.Pos;
    }

    public override void Update(float _dt)
    {
        // A battle at rest reports no hit, so the bullet would fly through its target and draw its streak across the field.
        if (ins is not { IsActived: true, Bullet: { } bullet } || QorSkillMgr.Instance.IsAtRest)
            return;
        float step = ins.Speed * SpeedFactor * GameTime.deltaTime;
        Vector3 direction = bullet.Dir.Normalized;
        bullet.Pos += direction * step;
        if (bullet.Pos.Y <= 0)
            return;
        if (ins.TrailObj is { } streak)
        {
            flown += step;
            streak.Update(flown);
            return;
        }
        ins.TrailObj = QorSkillMgr.Instance.TrailCanvas?.CreateTrail();
        ins.TrailObj?.Active(direction, bullet.Pos, flown);
    }

    /// <summary>The view will be reused for another shot, which this shooter must not set off.</summary>
    public override void OnDestroy()
    {
        shooter?.BindBullteSkillInses.AsSpan().Replace(ins, null, comparer: null);
        (mIsBinding, shooter, flown) = (false, null, 0);
    }

    private bool Park(int unitId)
    {
        if (unitId < 0 || QorUnitMgr.Instance.GetUnit(unitId) is not { DriverBones: not null } unit)
            return false;
        int slot = Array.IndexOf(unit.BindBullteSkillInses, null);
        if (slot < 0)
            return false;
        unit.BindBullteSkillInses[slot] = ins;
        shooter = unit;
        return true;
    }
}
