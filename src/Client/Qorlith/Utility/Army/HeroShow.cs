using Orvane.SLGPVP;
using static HeroBuffShowInfo;

namespace Qorlith;

/// <summary>Before the armies march, their heroes appear in pairs, one of each side, and their buffs rise over the phalanxes.</summary>
internal sealed class HeroShow(OrvBattCamp attackers, OrvBattCamp defenders)
{
    private const float TankScale = 1.3f, SecondsBetweenBuffs = 0.25f;

    /// <summary>Seconds before each pair, and after the last.</summary>
    private static readonly float[] mShowTimes = [1, 1, 1, 1, 0.5f, 2.5f];

    private int mCurShowIndex;
    private float mCurShowTime;

    public bool IsOver => mCurShowIndex >= mShowTimes.Length;

    /// <returns>False once the last pair has appeared: it is too late then.</returns>
    public bool TrySkip()
    {
        if (mCurShowIndex >= HeroesASide)
            return false;
        mCurShowIndex = mShowTimes.Length;
        return true;
    }

    /// <returns>False in the frame in which the show has run through.</returns>
    public bool Update(HeroBuffShowInfo buffs, float dt)
    {
        mCurShowTime += dt;
        if (mCurShowTime <= mShowTimes[mCurShowIndex])
            return true;
        // An absent pair is passed over at once, but its time is taken, so that the later ones keep theirs.
        while (mCurShowIndex < HeroesASide)
        {
            int pair = mCurShowIndex++;
            mCurShowTime -= mShowTimes[pair];
            bool isShown = DisposeHeroBuff(buffs, pair);
            // The script that is notified of the first may leave the battle.
            if (QorSLGPVPMgr.instance.BattleController is null || isShown | DisposeHeroBuff(buffs, pair + HeroesASide))
                return true;
        }
        mCurShowIndex = mShowTimes.Length;
        return false;
    }

    /// <returns>Whether there is such a hero.</returns>
    private bool DisposeHeroBuff(HeroBuffShowInfo buffs, int hero)
    {
        ReadOnlySpan<int> entries = buffs.EntriesOf(hero);
        if (entries.IsEmpty)
            return false;
        for (int i = 0, started = 0; i < entries.Length; i++)
        {
            (int type, int kind) = Math.DivRem(i, PhalanxEffects.Buffs.Length);
            if (entries[i] != 0 && StartBuff(entries[i] > 0 ? attackers : defenders, type + 1, kind, started * SecondsBetweenBuffs))
                started++;
        }
        GameStateSLGBattle.Instance.onShowHero?.Invoke(hero);
        return true;
    }

    private static bool StartBuff(OrvBattCamp camp, int type, int kind, float delay)
    {
        if (camp.GetBattPhalanxType(type) is not { mPhalanx.AccountMaps.Length: > 0 } phalanx)
            return false;
        string name = PhalanxEffects.Buffs[kind];
        DebugUtils.Log("Add buf " + name);
        float scale = type == OrvSLGPhalanx.Tank ? TankScale : 1;
        QorSkillAsset? effect = PhalanxEffects.PlaceBuff(name, phalanx.mBuffPos, phalanx.mForward, scale);
        effect?.DelayActive(delay);
        return effect is not null;
    }
}
