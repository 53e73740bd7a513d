using Engine;

namespace Orvane;

/// <summary>A shot, an explosion or a buff; which one, its data row decides.</summary>
public class OrvSkill : OrvEntity
{
    public bool Hitting;

    /// <summary>A shot flies at least so far: the unit's range when it fired. -1: no such limit.</summary>
    public fInt ExtraMaxWeaponDis = -1;

    public fVector3 CurPos;

    /// <summary>Where a shot goes. For a skill that was made for a team it is a direction.</summary>
    public fVector3 TargetPos;

    public fInt Size;

    /// <summary>Who launched the skill; for a buff, who carries it.</summary>
    public OrvUnit? Originator;

    public OrvUnit? Target;
    public int TeamID;
    public float WeaponAntiDefense;
    public float AttackWeaponCoef;
    public int DamageType;

    /// <summary>Stands in for the row's damage, unless 0.</summary>
    public float _InheritDamage;

    /// <summary>Added to an explosion's delay.</summary>
    public float SubjoinTime;

    /// <summary>Below 0: none.</summary>
    public int _InheritBuffLevel = -1;

    public int EffectID;

    /// <summary>False once the skill has ended.</summary>
    public bool IsValid = true;

    public bool mImmediatelySync;

    /// <summary>Announces the skill; kept until it has the final number.</summary>
    public OrvCreateSkillMsg.Command? RefCmd;

    private fVector3 mCurDir;
    private fVector3 mCurLeftDir;

    public fVector3 CurDir => mCurDir;
    public fVector3 CurLeftDir => mCurLeftDir;
    public float InheritDamage => _InheritDamage;
    public int InheritBuffLevel => _InheritBuffLevel;

    public void SetCurDir(fVector3 dir, bool need_normalize)
    {
        mCurDir = need_normalize ? dir.normalized : dir;
        mCurLeftDir = fVector3.Cross(mCurDir, fVector3.up);
    }

    public void InitSkill(skillParam param) => throw new NotImplementedException();

    public void CollectMsg() => throw new NotImplementedException();

    /// <summary>What a skill starts with.</summary>
    public class skillParam : IAstarPooledObject
    {
        public int uid;
        public IOrvEntityData? data;
        public IOrvEntityMgr? mgr;
        public fVector3 curPos;
        public fVector3 targetPos;
        public OrvUnit? originator;
        public OrvUnit? target;
        public int teamid;
        public float weaponAntiDefense;
        public float attackWeaponCoef;
        public int damageType;
        public float inheritDamage;
        public float subjoinTime;
        public int inheritBuffLevel = -1;

        public void OnEnterPool() => throw new NotImplementedException();
    }
}
