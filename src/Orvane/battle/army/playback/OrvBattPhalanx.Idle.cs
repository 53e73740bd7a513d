using Engine;
using static Orvane.SLGPVP.OrvBattFigure;

namespace Orvane.SLGPVP;

public partial class OrvBattPhalanx
{
    private const int LongestAim = 5;

    /// <summary>Between attacks each figure fires at some position near the enemy.</summary>
    private void UpdateIdle(float dt)
    {
        if (mResetUnitState)
            foreach (OrvBattFigure? figure in mFigures)
                figure?.State = UnitState.Us_Enter_Attack;
        mResetUnitState = false;
        foreach (OrvBattFigure? figure in mFigures)
            if (figure is not null)
                UpdateIdle(figure, dt);
    }

    private void UpdateIdle(OrvBattFigure figure, float dt)
    {
        bool moving = figure.Mover is { IsMoving: true };
        if (figure.State == UnitState.Us_Enter_Attack)
            FindAimPoint(figure);
        else if (moving)
            return;
        else if (figure.State == UnitState.US_IDLE)
            figure.Pose(OrvUnitAnimState.SUAS_STANDBY);
        else
            FireAtAimPoint(figure, dt);
    }

    private void FindAimPoint(OrvBattFigure figure)
    {
        Vector3 position = Vector3.Zero;
        bool found = mAttackedCamp is not null && mAttackedCamp.GetRandomAttackPos(ref position);
        figure.State = found ? UnitState.Us_Attack : UnitState.US_IDLE;
        if (!found)
            return;
        figure.AimPoint = position;
#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
        figure.AimTime = GameRandom.Range(1, LongestAim);
#pragma warning restore RS0030
    }

    private void FireAtAimPoint(OrvBattFigure figure, float dt)
    {
        figure.AimTime -= dt;
        if (figure.AimTime <= 0)
        {
            mResetUnitState = true;
            return;
        }
        if (!figure.Face((figure.AimPoint - figure.Unit.CurPosV3).Normalized))
            return;
        List<IOrvSkillOperator> weapons = figure.Unit.UnitAttribute.SkillOperators;
        for (int i = 0; i < weapons.Count && weapons[i].isDone(); i++)
            figure.Launch(i, figure.AimPoint, null);
    }
}
