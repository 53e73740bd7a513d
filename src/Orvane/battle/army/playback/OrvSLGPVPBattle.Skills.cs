/*
 * Shows the skills that belong before an attack: the heroes, buffs and explosions.
 * UpdateAttackRounds calls UpdateSkillRounds first and holds the attacks back while it returns
 * true. mCurSkillRound keeps the round at hand, first until its attack is due, then until
 * mSRWaitTime has run out; ClearSkillRound then announces the totals, if there are any, and makes
 * room for the next round.
 */
using Engine;

namespace Orvane.SLGPVP;

public partial class OrvSLGPVPBattle
{
    private readonly Queue<OrvSLGSkillRound> mSkillRounds = [];

    /// <summary>Waits for its attack, or is being shown.</summary>
    private OrvSLGSkillRound? mCurSkillRound;

    /// <summary>Seconds for which heroes are still shown; attacks wait.</summary>
    private float mSRWaitTime;

    /// <summary>Shows the skills that come before the next attack. True while that attack has to wait.</summary>
    private bool UpdateSkillRounds(float dt)
    {
        if (mSRWaitTime > 0)
        {
            mSRWaitTime -= dt;
            // Takes effect only in the step in which the time runs out, so the round is gone
            // before the next step could show it again.
            ClearSkillRound();
            return true;
        }
        // A round that comes too early stays in mCurSkillRound: one for attack 4 waits while
        // BattleRound is 2 and is shown from 3 on.
        if (mCurSkillRound is null && !mSkillRounds.TryDequeue(out mCurSkillRound)
            || mCurSkillRound.attack_round > BattleRound + 1)
            return false;
        ShowHeroes(mCurSkillRound.actives);
        foreach (OrvSLGSkillRelease release in mCurSkillRound.releases)
        {
            OrvBattCamp camp = mBattCamps[release.is_defend ? 1 : 0];
            if (release.is_explode >= 1)
                ShowExplosion(release, camp);
            else
                ShowBuff(release, camp);
        }
        // Without heroes there is no wait, and the round ends here at once.
        ClearSkillRound();
        return true;
    }

    private void ClearSkillRound()
    {
        if (mSRWaitTime > 0 || mCurSkillRound is null)
            return;
        if (mCurSkillRound.total_hps is { } hps)
            PushTitle(hps);
        mCurSkillRound = null;
    }

    private void ShowHeroes(List<OrvSLGSkillActive> actives)
    {
        if (actives.Count == 0)
            return;
        mSRWaitTime = SkillRoundWaitTime;
        int defenders = actives.Count(active => active.is_defend);
        // The sign tells the sides apart: hero 12 is sent as 12 for a defender and as -12 for an
        // attacker. The count sent along is that of the larger side, 3 for 3 against 2.
        int[] heroes = [.. actives.Select(active => (int)active.hero_base_id * (active.is_defend ? 1 : -1))];
        PushMsg(new(
            Vector3.Zero, Vector3.Zero, OrvSPMsgType.SMT_SKILL_ACTIVE,
            new OrvSLGPVPSkillActived(heroes, Math.Max(defenders, actives.Count - defenders))));
    }

    private void ShowBuff(OrvSLGSkillRelease release, OrvBattCamp camp)
    {
        if (release.explode_id == 0)
            return;
        // A type with no phalanx in the camp is passed over.
        foreach (int type in release.phalanx_type)
            foreach (OrvUnit unit in camp.GetBattPhalanxType(type)?.LivingUnits ?? [])
                if (!unit.IsDestroy)
                    mRoot.SkillMgr.CreateBuff(release.explode_id, unit, 0, 0, 0, 0, -1);
    }

    private void ShowExplosion(OrvSLGSkillRelease release, OrvBattCamp camp)
    {
        if (release.explode_id == 0 || release.is_spurting)
            return;
        // A row or a column gets one explosion at its first phalanx.
        bool one = release.search_type is OrvSLGSearchType.SSST_RANDOM_ROW or OrvSLGSearchType.SSST_RANDOM_COLUMN;
        IEnumerable<int> types = one ? release.phalanx_type.Take(1) : release.phalanx_type;
        OrvBattPhalanx[] hit = [.. types.Select(camp.GetBattPhalanxType).OfType<OrvBattPhalanx>()];
        // Keeps the division by hit.Length and the use of hit[^1] below valid.
        if (hit.Length == 0)
            return;
        Vector3 sum = Vector3.Zero;
        foreach (OrvBattPhalanx phalanx in hit)
            sum += ExplosionPlace(release, phalanx);
        mRoot.SkillMgr.CreateExplode(release.explode_id, sum / hit.Length, hit[^1].mForward, 0, -1, -1, -1, 0, -1);
    }

    private Vector3 ExplosionPlace(OrvSLGSkillRelease release, OrvBattPhalanx phalanx)
    {
        if (release.search_type == OrvSLGSearchType.SSST_ALL)
            return phalanx.BackPos;
        if (release.search_type != OrvSLGSearchType.SSST_RANDOM_COLUMN)
            return phalanx.UnitCenter;
        Vector3[] layout = release.is_defend ? Info.RightPhalanxLayout : Info.LeftPhalanxLayout;
        // FormationID counts from 1; 0 would give a negative index. Phalanxes of a column share
        // one place: if ColumnSize were 3, the IDs 2, 5 and 8 would all give index 1.
        return layout[(phalanx.mPhalanx.FormationID - 1) % OrvSLGCamp.ColumnSize] - phalanx.mForward * 5;
    }
}
