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

    public int EffectID = -1;

    /// <summary>False once the skill has ended.</summary>
    public bool IsValid = true;

    public bool mImmediatelySync;

    /// <summary>Announces the skill; kept until it has the final number.</summary>
    public OrvCreateSkillMsg.Command? RefCmd;

    private readonly OrvSKillMsg mSer2CliMsg = new();
    private fVector3 mCurDir;
    private fVector3 mCurLeftDir;

    public fVector3 CurDir => mCurDir;
    public fVector3 CurLeftDir => mCurLeftDir;
    public float InheritDamage => _InheritDamage;
    public int InheritBuffLevel => _InheritBuffLevel;

    /// <summary>Skills come and go all the time, so their behaviours' lists are reused like themselves.</summary>
    public override OrvAIer AIer => mAIer ??= ObjectPool<OrvAIer>.Claim();

    /// <summary>For the log.</summary>
    public string Name => Data switch
    {
        OrvSkillWeaponData weapon => $"Weapon name: {weapon._wName}",
        OrvSkillExplodeData explosion => $"Explode id: {explosion.id}",
        _ => "",
    };

    public void SetCurDir(fVector3 dir, bool need_normalize)
    {
        mCurDir = need_normalize ? dir.normalized : dir;
        mCurLeftDir = fVector3.Cross(mCurDir, fVector3.up);
    }

    /// <summary>What the views show; empty for nothing.</summary>
    public string GetPrefabName() => Data switch
    {
        OrvSkillWeaponData weapon => weapon._wBulletPrefab,
        OrvSkillExplodeData explosion => explosion._wExplodePrefab,
        OrvSkillBuffData buff => buff._wPrefabName,
        _ => null,
    } ?? "";

    /// <summary>Starts the skill: its behaviour is made and enabled.</summary>
    public void InitSkill(skillParam param)
    {
        (CurPos, TargetPos) = (param.curPos, param.targetPos);
        (Originator, Target) = (param.originator, param.target);
        fVector3 direction = TargetPos - CurPos;
        if (Originator is not null)
            TeamID = Originator.uTeamId;
        if (param.teamid >= 0)
        {
            TeamID = param.teamid;
            direction = TargetPos;
            TargetPos.y = default;
        }
        direction.y = default;
        SetCurDir(direction, true);
        WeaponAntiDefense = param.weaponAntiDefense;
        AttackWeaponCoef = param.attackWeaponCoef;
        DamageType = param.damageType;
        _InheritDamage = param.inheritDamage;
        _InheritBuffLevel = param.inheritBuffLevel;
        SubjoinTime = Math.Max(param.subjoinTime, 0);
        // Who was lured hits whatever the bait is, friends too.
        if (Originator is { BaitTarget.IsGone: false } && Originator.UnitAttribute.BaitState.BCurValue)
            TeamID = OrvUnit.CommonEnemyTeamTag;
        IsValid = true;
        base.InitEntity(param.uid, param.data!, param.mgr!, []);
    }

    /// <summary>As <see cref="InitSkill"/>, for callers that know only entities.</summary>
    /// <param name="paras">See <see cref="skillParam.From"/>.</param>
    public override void InitEntity(int uid, IOrvEntityData data, IOrvEntityMgr mgr, object[] paras)
    {
        skillParam param = skillParam.From(paras);
        (param.uid, param.data, param.mgr) = (uid, data, mgr);
        InitSkill(param);
    }

    public override void Update(float _dt)
    {
        if (IsValid)
            base.Update(_dt);
    }

    public override void UpdateUID(int uid)
    {
        base.UpdateUID(uid);
        mSer2CliMsg.SetEntityUID(uid);
    }

    /// <summary>
    /// Hurts a unit, unless luck helps it; the attacker may have luck too. The record is for <see cref="OrvUnit.OnHit"/>.
    /// </summary>
    public OrvHitInfo Hit(OrvUnit victim, fInt hurt, int showType, Vector3 point, Vector3 direction)
    {
        OrvHitInfo hit = ObjectPool<OrvHitInfo>.Claim();
        (hit.HitType, hit.HitPoint, hit.HitDir) = ((OrvHitType)showType, point, direction);
        if (Originator is not null && IsLucky(Originator.UnitAttribute.CriticalProbability))
        {
            hit.ExtraType = OrvHitExtraType.SHT_Critical;
            hurt *= 2;
        }
        if (IsLucky(victim.UnitAttribute.DodgeProbability))
        {
            (hit.HitType, hit.ExtraType) = (OrvHitType.SHT_NIL, OrvHitExtraType.SHT_DODGE);
            hurt = default;
        }
        // The unit takes the value that the views receive, with a float's precision.
        hit.Hurt = (float)hurt;
        victim.UnitAttribute.Hurt(hit.Hurt);
        return hit;
    }

    /// <summary>Sends the skill's state to the views.</summary>
    public void CollectMsg()
    {
        mSer2CliMsg.isImmediately = mImmediatelySync;
        mImmediatelySync = false;
        mSer2CliMsg.Hitting = Hitting;
        mSer2CliMsg.Pos = CurPos;
        mSer2CliMsg.Dir = mCurDir;
        mSer2CliMsg.TargetPos = TargetPos;
        mSer2CliMsg.Speed = (Data as OrvSkillWeaponData)?._wSpeed ?? 0;
        mSer2CliMsg.BindUnitID = Originator?.UID ?? -1;
        mSer2CliMsg.size = (float)Size;
        mSer2CliMsg.EffectID = EffectID;
        mMgr!.GetRoot().Orv2Qor.Collect(mSer2CliMsg);
    }

    public override void OnRelease()
    {
        if (mAIer is not null)
            ObjectPool<OrvAIer>.Release(mAIer);
    }

    public override void OnEnterPool()
    {
        base.OnEnterPool();
        (Hitting, IsValid, mImmediatelySync) = (false, true, false);
        (ExtraMaxWeaponDis, Size) = (-1, default);
        (CurPos, TargetPos, mCurDir, mCurLeftDir) = (default, default, default, default);
        (Originator, Target, RefCmd) = (null, null, null);
        (TeamID, DamageType, EffectID, _InheritBuffLevel) = (0, 0, -1, -1);
        (WeaponAntiDefense, AttackWeaponCoef, _InheritDamage, SubjoinTime) = (0, 0, 0, 0);
    }

    private bool IsLucky(fInt probability) =>
        probability != 0 && (fInt)mMgr!.GetRoot().Random.Range(0f, 1f) <= probability;

    /// <summary>What a skill starts with.</summary>
    public class skillParam : IAstarPooledObject
    {
        public int uid = -1;
        public IOrvEntityData? data;
        public IOrvEntityMgr? mgr;
        public fVector3 curPos;
        public fVector3 targetPos;
        public OrvUnit? originator;
        public OrvUnit? target;

        /// <summary>Below 0: the originator's.</summary>
        public int teamid = -1;

        public float weaponAntiDefense;
        public float attackWeaponCoef;
        public int damageType;
        public float inheritDamage;
        public float subjoinTime = -1;
        public int inheritBuffLevel = -1;

        /// <summary>
        /// Takes position, target, originator, team, anti-defense, coefficient, damage type, damage and extra time; the last
        /// ones may be missing.
        /// </summary>
        public static skillParam From(ReadOnlySpan<object> values)
        {
            var param = new skillParam();
            param.curPos = Value(values, 0, Vector3.Zero);
            param.targetPos = Value(values, 1, Vector3.Zero);
            param.originator = Value<OrvUnit?>(values, 2, null);
            param.teamid = Value(values, 3, param.teamid);
            param.weaponAntiDefense = Value(values, 4, 0f);
            param.attackWeaponCoef = Value(values, 5, 0f);
            param.damageType = Value(values, 6, 0);
            param.inheritDamage = Value(values, 7, 0f);
            param.subjoinTime = Value(values, 8, param.subjoinTime);
            return param;
        }

        public void OnEnterPool()
        {
            (uid, teamid, inheritBuffLevel, subjoinTime) = (-1, -1, -1, -1);
            (data, mgr, originator, target) = (null, null, null, null);
            (curPos, targetPos) = (default, default);
            (weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage) = (0, 0, 0, 0);
        }

        private static T Value<T>(ReadOnlySpan<object> values, int index, T missing) =>
            index < values.Length && values[index] is T value ? value : missing;
    }
}
