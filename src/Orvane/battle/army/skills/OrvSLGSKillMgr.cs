using System.Text;

namespace Orvane.SLGPVP;

/// <summary>
/// The skills that the leading heroes of both camps use in a battle. They act in skill rounds, which the battle starts
/// before the first attack and after every second one.
/// </summary>
public class OrvSLGSKillMgr(
    OrvSLGCamp[] camps, IReadOnlyDictionary<int, OrvSLGSkillData>? datas, OrvRandom random)
{
    /// <summary>Receives the skill rounds for display; without it they aren't recorded.</summary>
    public PushSkillRoundCallBack? pushSkillRoundCallBack;

    private readonly List<OrvSLGSkill> mSkills = [];
    private StringBuilder? mLog;

    /// <summary>Created with the first skill: most battles have no skills.</summary>
    private OrvSLGSkillResult? mResult;

    private OrvSLGSkillRound? mCurRound;

    public delegate void PushSkillRoundCallBack(OrvSLGSkillRound round);

    public bool EnableLog
    {
        get => mLog is not null;
        set => mLog = value ? mLog ?? new() : null;
    }

    public OrvRandom Random => random;

    /// <summary>The record of the round in progress, made when something is worth recording.</summary>
    internal OrvSLGSkillRound? CurRound => pushSkillRoundCallBack is null ? null : mCurRound ??= new();

    /// <summary>Gives each camp the skills of its first player's heroes.</summary>
    public void ActiveHeroSkill(OrvSLGCamp[] camps)
    {
        for (int i = 0; i < camps.Length; i++)
        {
            if (camps[i].players is not [{ Heros: { } heros }, ..])
                continue;
            OrvSLGCamp enemy = camps[camps.Length - 1 - i];
            foreach (OrvSLGPVPHero hero in heros)
            {
                CreateSkill((int)hero.skill_id, hero, camps[i], enemy);
                foreach (uint skill in hero.other_skill_ids ?? [])
                    CreateSkill((int)skill, hero, camps[i], enemy);
            }
        }
    }

    public OrvSLGSkill? CreateSkill(int skill_id, OrvSLGPVPHero hero, OrvSLGCamp source, OrvSLGCamp target)
    {
        if (datas?.GetValueOrDefault(skill_id) is not { } data)
            return null;
        mResult ??= new(camps);
        var skill = new OrvSLGSkill(this, data, hero, source, target);
        mSkills.Add(skill);
        skill.WriteCreation("创建一个新的SLG SKILL：");
        return skill;
    }

    /// <summary>Creates a skill that another one brings about.</summary>
    public OrvSLGSkill? CreateSkill(int skill_id, OrvSLGSkill main)
    {
        if (datas?.GetValueOrDefault(skill_id) is not { } data)
            return null;
        var skill = new OrvSLGSkill(data, main);
        mSkills.Add(skill);
        skill.WriteCreation("创建一个附加SLG SKILL：");
        return skill;
    }

    /// <summary>One skill round: every skill adds its effects, then all are applied. Returns the log text.</summary>
    public string AccountSkill(int skill_round, int attack_round)
    {
        if (mResult is null)
            return "";
        mResult.Reset();
        mCurRound = null;
        // Skills that others bring about join at the end and act once more in the same pass.
        for (int i = 0; i < mSkills.Count;)
        {
            OrvSLGSkill skill = mSkills[i];
            if (!skill.isValid)
            {
                skill.Destroy();
                mSkills.RemoveAt(i);
                continue;
            }
            if (skill.CheckActive(skill_round, mResult))
                skill.ExeActivedSkill(mResult);
            i++;
        }
        mResult.Account(mLog);
        PushRound(attack_round, mResult);
        string log = mLog?.ToString() ?? "";
        mLog?.Clear();
        return log;
    }

    /// <summary>Drops the skills that are used up; the battle calls it at each attack.</summary>
    public void OnAttackTimes(OrvSLGPhalanx attacker, OrvSLGPhalanx target, OrvSLGPhalanx? assist, bool beatBack)
    {
        // Not destroyed: a skill that one of them brought about still works on the same lists of targets.
        mSkills.RemoveAll(skill => !skill.isValid);
        foreach (OrvSLGSkill skill in mSkills)
            skill.CheckCount();
    }

    public void Destroy()
    {
        foreach (OrvSLGSkill skill in mSkills)
            skill.Destroy();
        mSkills.Clear();
        pushSkillRoundCallBack = null;
    }

    /// <summary>Writes a line of the battle log.</summary>
    internal void Write(params ReadOnlySpan<object> parts) => mLog?.AppendJoin("    ", parts).Append('\n');

    private void PushRound(int attack_round, OrvSLGSkillResult result)
    {
        if (mCurRound is null)
            return;
        if (mCurRound.releases.Count > 0)
            result.FillCampCurHP(mCurRound);
        mCurRound.attack_round = attack_round - 2;
        pushSkillRoundCallBack?.Invoke(mCurRound);
    }
}
