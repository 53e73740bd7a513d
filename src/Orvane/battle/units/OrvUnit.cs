using Engine;

namespace Orvane.Unit;

/// <summary>
/// A soldier, a carrier (a vehicle) or a building. It holds what it is and where it stands; everything that changes in the fight
/// is in its attribute. A unit's number is its index in the manager's list.
/// </summary>
public class OrvUnit : OrvEntity
{
    /// <summary>The team that neither attacks nor can be attacked.</summary>
    public static readonly int DontBeAttackedTeamTag = 200;

    /// <summary>The team that is everybody's enemy.</summary>
    public static readonly int CommonEnemyTeamTag = 100;

    public const int MinCarrierType = 100;
    public const int MaxCarrierType = 199;

    /// <summary>Level events, checks of the battle's end and scripts find units by it.</summary>
    public string Tag = "";

    /// <summary>Announces the unit; kept until the unit has its final number.</summary>
    public OrvCreateUnitMsg.Command? RefCmd;

    public bool isGuideTarget;

    /// <summary>Whom a bait forces the unit to attack.</summary>
    public OrvUnit? BaitTarget;

    public bool usePopulation;
    public int unitPopulationCount;

    /// <summary>The unit pushes its team's fire line forward.</summary>
    public bool unitCreateFire;

    public fVector3 ForceMovePoint;
    public OrvUnitAttribute UnitAttribute = null!;

    /// <summary>The same attribute, for soldiers and carriers only.</summary>
    public OrvSoldierAttribute? mSoldierAttribute;

    /// <summary>The same attribute, for buildings only.</summary>
    public OrvBulidAttribute? mBuildAttribute;

    public OnHitCallBack? OnHitHandle;

    /// <summary>The ground is x and z.</summary>
    public fVector3 CurPos;

    public fVector3 mCurDir;
    public fVector3 mCurLeftDir;
    public fVector3 mTargetDir;
    public fVector3 mTargetLeftDir;

    /// <summary>Stands in for the damage of everything that the unit fires, unless 0. Scripts set it.</summary>
    public float _InheritDamage;

    /// <summary>The last search that looked at the unit.</summary>
    internal int JudgedIn;

    private OrvUnitType mUnitType;
    private bool mIsDestroy;
    private OrvUnitMgr? _UnitMgr;

    public delegate void OnHitCallBack(OrvUnit? originator, OrvHitInfo hitinfo);

    public fVector3 CurDir => mCurDir;
    public fVector3 CurLeftDir => mCurLeftDir;
    public fVector3 TargetDir => mTargetDir;
    public fVector3 TargetLeftDir => mTargetLeftDir;
    public OrvUnitType UnitType => mUnitType;
    public Vector3 CurPosV3 => CurPos;
    public OrvUnitMgr UnitMgr => _UnitMgr ??= (OrvUnitMgr)Mgr!;
    public int uTeamId => UnitAttribute.TeamID;
    public OrvBulidAttribute? BuildAttribulte => mBuildAttribute;
    public OrvSoldierAttribute? SoldierAttribute => mSoldierAttribute;
    public bool IsDestroy => mIsDestroy;

    /// <summary>Dead, or taken out of the battle.</summary>
    public bool IsGone => mIsDestroy || UnitAttribute.mIsDead;

    /// <summary>
    /// Whether the first team takes the second for a friend. The other way round the answer may differ: teams 11 to 19
    /// belong to the team of their last digit, which itself fights only them.
    /// </summary>
    public static bool _isFriend(int s, int t)
    {
        if (s == t)
            return true;
        bool sPlain = s is > -10 and < 10, tPlain = t is > -10 and < 10;
        if ((sPlain || IsAlly(s)) && (tPlain || IsAlly(t)))
            return (sPlain ? s : s - 20) == (tPlain ? t : t - 20);
        if (IsTied(s) && tPlain)
            return s - 10 == t;
        return sPlain && IsTied(t) && t - 10 != s;
    }

    /// <summary>Makes the unit a soldier or carrier.</summary>
    public void InitUnit(int uid, OrvUnitData data, OrvUnitMgr mgr, UnitParam param)
    {
        (mUID, mEData, mMgr) = (uid, data, mgr);
        unitPopulationCount = data._unitPopulation;
        unitCreateFire = data._unitCreateFire;
        mUnitType = data._unitType is >= MinCarrierType and <= MaxCarrierType
            ? OrvUnitType.SUT_CARRIER
            : OrvUnitType.SUT_SOLDIER;
        mSoldierAttribute = new OrvSoldierAttribute(this, param);
        Begin(mSoldierAttribute);
    }

    /// <summary>Makes the unit a building.</summary>
    public void InitBuild(int uid, OrvUnitDefenseData data, OrvUnitMgr mgr, UnitParam param)
    {
        (mUID, mEData, mMgr) = (uid, data, mgr);
        mUnitType = OrvUnitType.SUT_BUILD;
        mBuildAttribute = new OrvBulidAttribute(this, param);
        Begin(mBuildAttribute);
    }

    /// <summary>Does nothing: only <see cref="InitUnit"/> and <see cref="InitBuild"/> make a whole unit.</summary>
    public override void InitEntity(int uid, IOrvEntityData data, IOrvEntityMgr mgr, object[] paras)
    {
    }

    public override void Update(float _dt)
    {
        if (!UnitAttribute.UpdateLiving(_dt))
        {
            // Views see the unit die in the tick in which it does.
            UnitAttribute.CollectMsg();
            return;
        }
        if (UnitAttribute.Update(_dt) && UnitMgr.EnableHalfUpdate)
            base.Update((float)UnitMgr.HalfDeltaTime);
        UnitAttribute.UpdateQuadSpace();
    }

    public override void UpdateUID(int uid)
    {
        base.UpdateUID(uid);
        UnitAttribute.UpdateUID(uid);
    }

    /// <summary>Switches movement and behaviours on. New units stand still until then.</summary>
    public void Active()
    {
        AIer.ActiveAI();
        UnitAttribute.Active();
    }

    public void Inavtice()
    {
        AIer.InactiveAI();
        UnitAttribute.Inavtice();
    }

    /// <summary>This tick's messages have been handed over.</summary>
    public void RefreshMsg()
    {
        UnitAttribute.ResetMsg();
        RefCmd = null;
    }

    /// <summary>Takes a hit's record: from now on it belongs to the unit's message.</summary>
    public void OnHit(OrvUnit? originator, OrvHitInfo hitinfo)
    {
        if (mUID < 0)
        {
            // A shot was still on its way when the unit left the battle. Its message isn't read any more.
            ObjectPool<OrvHitInfo>.Release(hitinfo);
            return;
        }
        UnitAttribute.UpdateHitinfoMsg(originator, hitinfo);
        Guard.Raise(OnHitHandle, (originator, hitinfo), static (listener, hit) => listener(hit.originator, hit.hitinfo));
    }

    public void SetCurDir(fVector3 dir, bool need_normalize)
    {
        // In floats, unlike the target direction: what later ticks make of the digits must stay as it is.
        mCurDir = need_normalize ? ((Vector3)dir).Normalized : dir;
        mCurLeftDir = fVector3.Cross(mCurDir, fVector3.up);
    }

    public void SetTargetDir(fVector3 dir, bool need_normalize)
    {
        mTargetDir = need_normalize ? dir.normalized : dir;
        mTargetLeftDir = fVector3.Cross(mTargetDir, fVector3.up);
    }

    /// <summary>Ends the unit. Its manager drops it in the next tick.</summary>
    public override void Destroy()
    {
        if (mIsDestroy)
            return;
        RefCmd = null;
        OnHitHandle = null;
        mIsDestroy = true;
        base.Destroy();
        UnitAttribute.Destroy();
    }

    public override bool isDestroy() => mIsDestroy;

    public bool CanntBeAttacked() => uTeamId == DontBeAttackedTeamTag;

    public bool isEnemy(OrvUnit other)
    {
        int own = uTeamId, team = other.uTeamId;
        if (own == DontBeAttackedTeamTag || team == 0)
            return false;
        return own == CommonEnemyTeamTag || !_isFriend(own, team);
    }

    public bool isEnemy(int teamid)
    {
        int own = uTeamId;
        if (teamid == 0 || own == DontBeAttackedTeamTag || own == 0)
            return false;
        return own == CommonEnemyTeamTag || !_isFriend(own, teamid);
    }

    public bool isFriend(OrvCollider collider)
    {
        int own = uTeamId;
        if (own == CommonEnemyTeamTag || collider.HoldObj is not { } holder)
            return false;
        return holder.uTeamId == 0 || _isFriend(own, holder.uTeamId);
    }

    public bool isFriend(int teamid)
    {
        int own = uTeamId;
        if (own == CommonEnemyTeamTag)
            return false;
        return teamid == 0 || own == 0 || _isFriend(own, teamid);
    }

    private static bool IsTied(int team) => team is >= 10 and <= 19;

    private static bool IsAlly(int team) => team is >= 20 and <= 29;

    private void Begin(OrvUnitAttribute attribute)
    {
        UnitAttribute = attribute;
        AIer.InitAI(this, mMgr!.GetSearcher());
        mEData!.FillAIForAIer(AIer, []);
        attribute.RegisterQuadSpace();
        attribute.ImmediatelySync();
    }
}
