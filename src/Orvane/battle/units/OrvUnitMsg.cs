using Engine;

namespace Orvane;

/// <summary>A unit's state, for the views. Each unit refills the same instance every tick.</summary>
public class OrvUnitMsg : IOrvMsgBase
{
    public int mUID;

    /// <summary>Put the unit there at once instead of moving it there.</summary>
    public bool isImmediately;

    public Vector3 Pos;
    public Vector3 Dir;
    public Vector3 TargetDir;
    public float Scale;
    public float Speed;
    public int AnimState;

    /// <summary>Shown over the other one; -1 for none.</summary>
    public int AdvancedAnimState;

    public int HitMode = 1;

    /// <summary>The hits of this tick.</summary>
    public readonly List<OrvHitInfo> HitInfos = new(16);

    /// <summary>Slots of the weapons that fired in this tick.</summary>
    public readonly List<int> SkillLuanchInfos = new(4);

    public int TeamId;
    public float HP;
    public float maxHP;

    /// <summary>How much of an event action is over, 0 to 1.</summary>
    public float StateTime;

    /// <summary>Seconds that the event action takes.</summary>
    public float StateDuration;

    public void SetEntityUID(int uid) => mUID = uid;

    public int GetEntityUID() => mUID;

    public OrvDefineDisMsgEnum GetDisposeType() => OrvDefineDisMsgEnum.SDDM_UNIT_MSG;

    public bool EnableOverwirte() => false;
}
