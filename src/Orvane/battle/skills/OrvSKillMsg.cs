using Engine;

namespace Orvane;

/// <summary>A skill's state, for the views.</summary>
public class OrvSKillMsg : IOrvMsgBase
{
    public int mUID;
    public bool isImmediately;
    public bool Hitting;
    public Vector3 Pos;
    public Vector3 Dir;
    public Vector3 TargetPos;
    public float Speed;

    /// <summary>The unit that it belongs to; -1 for none.</summary>
    public int BindUnitID = -1;

    public float size;
    public int EffectID;

    public void SetEntityUID(int uid) => mUID = uid;

    public int GetEntityUID() => mUID;

    public OrvDefineDisMsgEnum GetDisposeType() => OrvDefineDisMsgEnum.SDDM_SKILL_MSG;

    public bool EnableOverwirte() => false;
}
