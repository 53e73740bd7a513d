/*
 * Keeps a phalanx busy while it shows no attack: its figures fire at random places near the enemy
 * camp, or rest when no place is found. Update calls UpdateIdle, which takes each figure from
 * finding an aim point to firing at it. mResetUnitState, shared with the attack code, sends all
 * figures back to aiming; an attack, the arrival on the field or one expired aim sets it.
 * RefrushIdleAnimData and UpdateIdleAnim form a separate pair that only times a pose.
 */
using Engine;

namespace Orvane.SLGPVP;

public partial class OrvBattPhalanx
{
    /// <summary>
    /// Exclusive bound: as Range(1, 10) has nine outcomes, Range(1, 5) gives 1 to 4 whole seconds.
    /// </summary>
    private const int LongestAim = 5;

    public enum UnitState
    {
        /// <summary>Nothing to aim at.</summary>
        US_IDLE,

        /// <summary>
        /// Passes on to Us_Enter_Attack at the next idle update, whether or not the figure moves.
        /// </summary>
        US_Enter_Run,

        /// <summary>Aims at nothing until it has arrived.</summary>
        US_Run,

        /// <summary>Looks for something to aim at.</summary>
        Us_Enter_Attack,

        /// <summary>Fires at a place near the enemy.</summary>
        Us_Attack,
    }

    /// <summary>
    /// A fallen figure counts as US_IDLE; an index outside the array throws.
    /// </summary>
    public UnitState GetUnitState(int index) => mFigures[index]?.State ?? UnitState.US_IDLE;

    public void SetUnitState(int index, UnitState state) => mFigures[index]?.State = state;

    /// <summary>Picks four in nine figures, and for each a moment at which it relaxes.</summary>
    public void RefrushIdleAnimData()
    {
        if (!EnableMoving)
            return;
#pragma warning disable RS0030 // The playback is only a show: the resolver has decided the result, and no peer computes the scatter.
        // Figures that aren't picked get null, which also cancels a delay left from an earlier
        // call.
        foreach (OrvBattFigure? figure in mFigures)
            figure?.StandbyDelay = GameRandom.Range(1, 10) <= 4 ? GameRandom.Range(0.5f, 2f) : null;
#pragma warning restore RS0030
    }

    /// <summary>For a phalanx that waits outside of the battle's own updates: the picked figures take their standby pose.</summary>
    public void UpdateIdleAnim(float dt)
    {
        foreach (OrvBattFigure? figure in mFigures)
        {
            if (figure?.StandbyDelay is not { } delay)
                continue;
            // A delay of 1 with steps of 0.4 goes 0.6, 0.2, null; null ends it, so the pose is
            // taken once.
            figure.StandbyDelay = delay > dt ? delay - dt : null;
            if (figure.StandbyDelay is null)
                figure.Pose(OrvUnitAnimState.SUAS_STANDBY);
        }
    }

    /// <summary>Between attacks each figure fires at some place near the enemy.</summary>
    public void UpdateIdle(float dt)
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
        switch (figure.State)
        {
            case UnitState.US_IDLE when !moving:
                figure.Pose(OrvUnitAnimState.SUAS_STANDBY);
                break;
            // Has to precede the next case: a figure without a mover isn't moving either and would
            // go on to attack.
            case UnitState.US_Run when figure.Mover is null || !EnableMoving:
                figure.State = UnitState.US_IDLE;
                break;
            case UnitState.US_Run when !moving:
            case UnitState.US_Enter_Run:
                figure.State = UnitState.Us_Enter_Attack;
                break;
            case UnitState.Us_Enter_Attack:
                FindAimPoint(figure);
                break;
            case UnitState.Us_Attack when !moving:
                FireAtAimPoint(figure, dt);
                break;
        }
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
        // The first figure to run out makes the whole phalanx aim anew at the next idle update, so
        // the shortest time counts for all.
        if (figure.AimTime <= 0)
        {
            mResetUnitState = true;
            return;
        }
        if (!figure.Face((figure.AimPoint - figure.Unit.CurPosV3).Normalized))
            return;
        List<IOrvSkillOperator> weapons = figure.Unit.UnitAttribute.SkillOperators;
        // Stops at the first weapon that isn't done: with the second of three still busy, only the
        // first fires.
        for (int i = 0; i < weapons.Count && weapons[i].isDone(); i++)
            figure.Launch(i, figure.AimPoint, null);
    }
}
