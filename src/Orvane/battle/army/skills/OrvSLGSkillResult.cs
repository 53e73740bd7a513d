using System.Text;

namespace Orvane.SLGPVP;

/// <summary>Gathers what all skills of a skill round do, so that they act at once.</summary>
public class OrvSLGSkillResult(OrvSLGCamp[] camps)
{
    private readonly OrvSLGSkillCampResult[] mCamps = Array.ConvertAll(camps, camp => new OrvSLGSkillCampResult(camp));

    public void Reset()
    {
        foreach (OrvSLGSkillCampResult camp in mCamps)
            camp.Reset();
    }

    public OrvSLGSkillPhalanxResult? GetPhalanxResult(OrvSLGCamp? camp, OrvSLGPhalanx phalanx)
    {
        foreach (OrvSLGSkillCampResult result in mCamps)
            if (result.Camp == camp)
                return result.GetPhalanxResult(phalanx.FormationID - 1);
        return null;
    }

    /// <summary>Applies everything to the phalanxes.</summary>
    public void Account(StringBuilder? log)
    {
        foreach (OrvSLGSkillCampResult camp in mCamps)
        {
            camp.AccountHp(log);
            camp.AccountAD(log);
        }
    }

    /// <summary>Notes how the camps stand after the round.</summary>
    public void FillCampCurHP(OrvSLGSkillRound round)
    {
        round.phalanx_hps = Array.ConvertAll(mCamps, camp => camp.FillPhalanxCurHP());
        round.total_hps = Array.ConvertAll(mCamps, camp => camp.Camp.GetCurCampHp() / camp.Camp.StartHp);
    }
}
