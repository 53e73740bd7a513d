namespace Orvane.SLGPVP;

/// <summary>What a message of the shown army battle is about, and so what its parameter is.</summary>
public enum OrvSPMsgType
{
    /// <summary>A phalanx is hurt: <see cref="OrvSLGPVPHurtInfo"/>.</summary>
    SMT_SCORE,

    /// <summary>A phalanx's hit points: <see cref="OrvSLGPVPHpInfo"/>.</summary>
    SMT_HP,

    /// <summary>A class counters another: above 0 the attacker's type, below 0 the target's; an int.</summary>
    SMT_RESTRAINT,

    /// <summary>How the camps stand: <see cref="OrvSLGPVPState"/>.</summary>
    SMT_TITLE,

    /// <summary>Heroes use skills: <see cref="OrvSLGPVPSkillActived"/>.</summary>
    SMT_SKILL_ACTIVE,

    /// <summary>A hero's skill strikes: <see cref="OrvSLGPVPSkillRelease"/>. The playback shows that itself and sends none.</summary>
    SMT_SKILL_RELEASE,
}
