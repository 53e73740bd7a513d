using Engine;

namespace Orvane.Unit;

/// <summary>
/// The attribute of buildings. They stand on ground of the level, may stop sight or fire there, and may offer soldiers of one
/// team at a time slots to take cover.
/// </summary>
public class OrvBulidAttribute : OrvUnitAttribute
{
    private const int NoTeam = -1;

    /// <summary>How far from a slot's direction a soldier's fight may lie.</summary>
    private static readonly fInt CoverAngle = 60;

    /// <summary>The building's id in the level.</summary>
    public int mUniqId;

    /// <summary>The ground of the whole building.</summary>
    public OrvQuadRect mCheckReck;

    private List<OrvSlotNode> mNodes = [];
    private Filing filing;

    /// <summary>Whose soldiers are in the building.</summary>
    private int mBindTeamID = NoTeam;

    public OrvBulidAttribute(OrvUnit? unit, UnitParam param) : base(unit, param)
    {
        if (unit is null)
            return;
        DefenseData = (OrvUnitDefenseData)unit.Data!;
        mLogicAI = mRoot.ULogicMgr.CreateEntity(DefenseData._unitDefenseAI, [unit]) as OrvULogic;
        InitHp(UnitAttributeMaxHp);
        AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_IDLE);
        AddWeaponSkill(DefenseData._unitDefenseSoltContent, null);
        InitBuffAffectAtt();
    }

    /// <summary>Where the colliders are: the team may have changed since, and so may the slots.</summary>
    private enum Filing
    {
        None,
        Shield,
        Barrier,
        Team,
    }

    public OrvUnitDefenseData DefenseData { get; } = null!;

    // Unlike soldiers, buildings have the whole battle's share on either side; only the player's keep their hit points.

    public float UnitAttributeMaxHp => BattleBonus is not { } bonus ? DefenseData._unitDefenseMaxHp
        : TeamID == OrvUnitMgr.PlayerTeam ? EliteFactor(bonus) * DefenseData._unitDefenseMaxHp
        : EliteFactor(bonus) * (bonus.hpAddjust * DefenseData._unitDefenseMaxHp);

    public float UnitAttributeDefense => BattleBonus is { } bonus
        ? bonus.defenceAddjust + DefenseData._unitDefenseDefV
        : DefenseData._unitDefenseDefV;

    public float UnitAttributeWeaponCoef => BattleBonus is { } bonus
        ? EliteFactor(bonus) * (bonus.attackCoefAddjust * DefenseData._unitDefenseWeaponCof1)
        : DefenseData._unitDefenseWeaponCof1;

    /// <summary>The building has slots for soldiers.</summary>
    public bool IsHolder => mNodes.Count > 0;

    public override void InitBuffAffectAtt()
    {
        base.InitBuffAffectAtt();
        AddVision(DefenseData?._unitDefenseVision ?? 0);
    }

    public override int GetAttType() => DefenseData._unitDefenseType;

    public override int GetAttackWeight() => DefenseData._unit_attack_weight;

    public override bool Update(float _dt)
    {
        UpdateBornState(_dt);
        if (!mStunState.BCurValue)
        {
            UpdateSkill(_dt);
            UpdateAI(_dt);
        }
        return UpdateUnitAttribute(_dt);
    }

    public override bool UpdateUnitAttribute(float _dt)
    {
        UpdateNodes();
        return base.UpdateUnitAttribute(_dt);
    }

    public override void OnDead()
    {
        base.OnDead();
        ClearAllNodes();
        AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_DEAD);
    }

    public override void CollectMsg()
    {
        mSer2CliMsg.maxHP = UnitAttributeMaxHp;
        if (mEnableBornState)
            AnimState = OrvUAnimStateValue.State2Value(OrvUnitAnimState.SUAS_BORN);
        base.CollectMsg();
    }

    /// <summary>Sends a soldier into the first free slot that faces its fight.</summary>
    public bool AddHolder2Node(OrvUnit unit)
    {
        if (unit.UnitType != OrvUnitType.SUT_SOLDIER || mBindTeamID >= 0 && mBindTeamID != unit.uTeamId)
            return false;
        Vector3 way = unit.UnitAttribute.EnemyTarget is { } enemy ? enemy.CurPosV3 - unit.CurPosV3 : unit.mCurDir;
        fVector3 wanted = way.Normalized;
        foreach (OrvSlotNode node in mNodes)
        {
            if (node.HadHolder || !fVector3.InAngle(node.Forward.Normalized, wanted, CoverAngle))
                continue;
            node.SetHolder(unit);
            unit.mSoldierAttribute!.SetShielder(mUnit, node, DefenseData._unitDefenseBuffId);
            mBindTeamID = unit.uTeamId;
            return true;
        }
        return false;
    }

    public void RemoveHolder4Node(OrvUnit unit)
    {
        foreach (OrvSlotNode node in mNodes)
        {
            if (node.Clear(unit))
                return;
        }
    }

    /// <summary>Dead soldiers leave their slots; an empty building is open to every team.</summary>
    public void UpdateNodes()
    {
        bool isHeld = false;
        foreach (OrvSlotNode node in mNodes)
        {
            node.UpdateHolder();
            isHeld |= node.HadHolder;
        }
        if (!isHeld)
            mBindTeamID = NoTeam;
    }

    public void ClearAllNodes()
    {
        foreach (OrvSlotNode node in mNodes)
            node.Clear(true);
        mBindTeamID = NoTeam;
    }

    public void SetSlotNode(List<OrvSlotNode>? nodes)
    {
        if (mUnit is not null)
            mNodes = nodes ?? [];
    }

    /// <summary>Gives the building its ground, replacing what it had.</summary>
    public void SetBoundSpaces(List<OrvLevelSpace> spaces)
    {
        if (mUnit is null)
            return;
        RemoveQuadSpace();
        bool isShield = DefenseData._unitVisionBlind == 1;
        mFiledTeam = TeamID;
        filing = IsHolder ? Filing.Shield : mFiledTeam != 0 ? Filing.Team : isShield ? Filing.Barrier : Filing.None;
        foreach (OrvLevelSpace space in spaces)
        {
            var collider = new OrvCollider(space.RootRect)
            {
                isShield = isShield,
                Hight = isShield ? space.Height : -space.Height,
                HoldObj = mUnit,
            };
            if (mCollider.Count == 0)
                mCheckReck = space.RootRect;
            else
                mCheckReck.Combine(space.RootRect);
            mCollider.Add(collider);
            File(collider);
            UpdateLevelTag(GroundOf(space.RootRect), DefenseData._unitDefenseLevelTag);
        }
    }

    /// <summary>Tags ground for the path finder.</summary>
    public void UpdateLevelTag(BoundingBox bound, int tag) => TagGround(bound, tag);

    public void SetBoundsTag(int tag)
    {
        if (mRoot?.LevelData?.SpaceMap.GetValueOrDefault(mUniqId) is not { } spaces)
            return;
        foreach (OrvLevelSpace space in spaces)
            UpdateLevelTag(GroundOf(space.RootRect), tag);
    }

    /// <summary>Frees the building's ground.</summary>
    public void RemoveAndUpdateReginon(int tag) => RemoveQuadSpace();

    public override void RemoveQuadSpace()
    {
        foreach (OrvCollider collider in mCollider)
        {
            UpdateLevelTag(GroundOf(collider.Bound), 0);
            Unfile(collider);
            collider.HoldObj = null;
        }
        mCollider.Clear();
    }

    private static BoundingBox GroundOf(in OrvQuadRect rect) => new(
        new((float)rect.X, 0, (float)rect.Y), new((float)rect.Width / 2, 0.5f, (float)rect.Height / 2));

    private float EliteFactor(OrvBattleBonus bonus) => DefenseData._unit_eliteParam == 1 ? 1 : bonus.eliteCoefAddjust;

    private void File(OrvCollider collider)
    {
        switch (filing)
        {
            case Filing.Shield: mRoot.SpaceList.PushShieldSpace(collider); break;
            case Filing.Barrier: mRoot.SpaceList.PushBarrierSpace(collider); break;
            case Filing.Team: PushTeamSpace(collider); break;
        }
    }

    private void Unfile(OrvCollider collider)
    {
        switch (filing)
        {
            case Filing.Shield: mRoot.SpaceList.PopShieldSpace(collider); break;
            case Filing.Barrier: mRoot.SpaceList.PopBarrierSpace(collider); break;
            case Filing.Team: PopTeamSpace(collider); break;
        }
    }
}
