using Engine;

namespace Orvane.SLGPVP;

/// <summary>Where a hero's skill strikes. The constructor keeps nothing of its arguments: a sender fills the fields.</summary>
public sealed class OrvSLGPVPSkillRelease
{
    public Vector3 pos;
    public Vector3 forward;
    public int skill_id;

    public OrvSLGPVPSkillRelease(int skillId, uint heroUid, bool isDefend)
    {
    }
}
