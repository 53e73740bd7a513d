/*
 * Keeps the values that buffs can change in one dictionary, keyed by the number of their
 * BuffAffectType, with fields and a weapon list as shortcuts to the same objects.
 * InitBuffAffectAtt, AddVision and AddWeaponSkill fill it through Slot, which reuses an attribute
 * that is already there. A buff then takes an attribute by number with AllotBuffAffectAtt and
 * hands it back with RecycleBuffAffectAtt. The tick code reads the fields without null checks, so
 * InitBuffAffectAtt must run before the first tick.
 */
using static Orvane.OrvDefineSkillTypes;

namespace Orvane.Unit;

/// <summary>The attributes that buffs change, each under its number in the tables.</summary>
public partial class OrvUnitAttribute
{
    /// <summary>
    /// Damage gathered between ticks. ApplyBuffHurt passes it to Hurt once and resets it, so 0
    /// means nothing to apply.
    /// </summary>
    protected OrvBuffAffectAttribute mBuffHurt = null!;
    protected OrvBuffAffectAttribute mBuffPointFireTarget = null!;
    protected OrvBuffAffectAttribute mBuffPointFireState = null!;
    /// <summary>
    /// Share taken off in Hurt: 0.25 turns 40 into 30, and a healing of -40 into -30.
    /// </summary>
    protected OrvBuffAffectAttribute mHurtFactor = null!;
    /// <summary>
    /// Points that PassShield uses up before hit points: a shield of 50 hit by 70 drops to 0 and
    /// lets 20 through.
    /// </summary>
    protected OrvBuffAffectAttribute mHPShield = null!;
    protected OrvBuffAffectAttribute mStunState = null!;
    protected OrvBuffAffectAttribute mBaitState = null!;
    protected OrvBuffAffectAttribute mForceMoveState = null!;
    protected OrvBuffAffectAttribute mMoveSpeedDamp = null!;
    protected OrvBuffAffectAttribute mAdditionAttackPercent = null!;
    /// <summary>
    /// Null until InitBuffAffectAtt has run; TeamID falls back on mTeamID until then.
    /// </summary>
    protected OrvBuffAffectAttribute? mTeamState;
    protected OrvBuffAffectAttribute mEnableAttackState = null!;
    /// <summary>
    /// UpdateBornState polls this and, while it is true, starts the landing state again whenever
    /// the last one has run out.
    /// </summary>
    protected OrvBuffAffectAttribute mLandingState = null!;
    protected OrvBuffAffectAttribute mActiveAIState = null!;
    /// <summary>
    /// Stops only hurt above 0, so healing still gets through.
    /// </summary>
    protected OrvBuffAffectAttribute mIgnoreHurtState = null!;
    protected OrvBuffAffectAttribute mInFrieState = null!;
    protected OrvBuffAffectAttribute mBuffVision = null!;

    /// <summary>
    /// Runs parallel to mSkillOperators: the weapon at index 2 has its range here at index 2 and
    /// under BAT_UNIT_ATTACK_RADIUS + 2.
    /// </summary>
    private readonly List<OrvBuffAffectAttribute> mBuffAttackRadiuss = [];
    private readonly Dictionary<int, OrvBuffAffectAttribute> mBuffAffectAtts = new(20);

    public OrvBuffAffectAttribute BuffPointFireState => mBuffPointFireState;
    public OrvBuffAffectAttribute BuffVision => mBuffVision;

    /// <summary>The range of each weapon, in their order.</summary>
    public List<OrvBuffAffectAttribute> BuffAttackRadiuss => mBuffAttackRadiuss;

    public OrvBuffAffectAttribute BaitState => mBaitState;

    /// <summary>Factor on the speed; 0 for none.</summary>
    public OrvBuffAffectAttribute MoveSpeedDamp => mMoveSpeedDamp;

    public OrvBuffAffectAttribute AdditionAttackPercent => mAdditionAttackPercent;
    public OrvBuffAffectAttribute TeamState => mTeamState!;
    public OrvBuffAffectAttribute EnableAttackState => mEnableAttackState;
    public OrvBuffAffectAttribute LandingState => mLandingState;
    public OrvBuffAffectAttribute ActiveAIState => mActiveAIState;
    public OrvBuffAffectAttribute IgnoreHurtState => mIgnoreHurtState;
    public OrvBuffAffectAttribute InFrieState => mInFrieState;

    /// <summary>An attribute under a number that has none yet; otherwise null, and nothing changes.</summary>
    public OrvBuffAffectAttribute? AddBuffAffectAtt(int tag, int source, Action? rcb = null) => Add(tag, source, rcb);

    /// <inheritdoc cref="AddBuffAffectAtt(int, int, Action)"/>
    public OrvBuffAffectAttribute? AddBuffAffectAtt(int tag, float source, Action? rcb = null) => Add(tag, source, rcb);

    /// <inheritdoc cref="AddBuffAffectAtt(int, int, Action)"/>
    public OrvBuffAffectAttribute? AddBuffAffectAtt(int tag, bool source, Action? rcb = null) => Add(tag, source, rcb);

    /// <inheritdoc cref="AddBuffAffectAtt(int, int, Action)"/>
    public OrvBuffAffectAttribute? AddBuffAffectAtt(int tag, string source, Action? rcb = null) => Add(tag, source, rcb);

    public OrvBuffAffectAttribute? GetBuffAffectAtt(int tag) => mBuffAffectAtts.GetValueOrDefault(tag);

    /// <summary>The attribute, for a buff that holds it from now on.</summary>
    public OrvBuffAffectAttribute? AllotBuffAffectAtt(int tag) => AllotBuffAffectAtt(GetBuffAffectAtt(tag));

    /// <inheritdoc cref="AllotBuffAffectAtt(int)"/>
    public OrvBuffAffectAttribute? AllotBuffAffectAtt(OrvBuffAffectAttribute? attribute)
    {
        // Counts the new holder; RecycleBuffAffectAtt is the counterpart that releases it. An
        // unknown number arrives as null and is passed on uncounted.
        attribute?.ReferenceCount();
        return attribute;
    }

    /// <summary>A buff lets go of the attribute.</summary>
    public void RecycleBuffAffectAtt(OrvBuffAffectAttribute? attribute) => attribute?.ReleaseCount();

    /// <summary>The unit returns to its own team: its target may be a friend now.</summary>
    public void TeamStateReset() => EnemyTarget = null;

    /// <summary>Makes the attributes that the unit lacks.</summary>
    public virtual void InitBuffAffectAtt()
    {
        mBuffHurt = Slot(BuffAffectType.BAT_UNIT_HURT, 0f);
        mBuffPointFireTarget = Slot(BuffAffectType.BAT_UNIT_POINT_FIRE_TARGET, false);
        mBuffPointFireState = Slot(BuffAffectType.BAT_UNIT_POINT_FIRE_STATE, false);
        mHurtFactor = Slot(BuffAffectType.BAT_UNIT_HURT_FACTOR, 0f);
        mHPShield = Slot(BuffAffectType.BAT_UNIT_HP_SHIELD, 0f);
        mStunState = Slot(BuffAffectType.BAT_UNIT_STUN_STATE, false);
        mBaitState = Slot(BuffAffectType.BAT_UNIT_BAIT_STATE, false);
        mForceMoveState = Slot(BuffAffectType.BAT_UNIT_FORCE_MOVE, false);
        mMoveSpeedDamp = Slot(BuffAffectType.BAT_UNIT_MOVE_SPEED, 0f);
        mAdditionAttackPercent = Slot(BuffAffectType.BAT_UNIT_ADDITION_ATTACK_PERCENT, 0f);
        // Takes mTeamID as it is now, so the team must be set before this call; a later write to
        // mTeamID alone doesn't change TeamID.
        mTeamState = Slot(BuffAffectType.BAT_UNIT_TEAM, mTeamID, TeamStateReset);
        mEnableAttackState = Slot(BuffAffectType.BAT_UNIT_ENABLE_ATTACK, true);
        mLandingState = Slot(BuffAffectType.BAT_UNIT_LANDING, false);
        // Starts true because UpdateAI runs the logic only while this holds.
        mActiveAIState = Slot(BuffAffectType.BAT_UNIT_ACTIVE_AI, true);
        mIgnoreHurtState = Slot(BuffAffectType.BAT_UNIT_IGNORE_HURT, false);
        mInFrieState = Slot(BuffAffectType.BAT_UNIT_IN_FIRE, false);
    }

    /// <summary>
    /// A second call keeps the first radius, since Slot finds the attribute already there.
    /// </summary>
    protected void AddVision(float radius) => mBuffVision = Slot(BuffAffectType.BAT_UNIT_VISION, radius);

    /// <summary>
    /// When the number is taken, source and rcb are ignored and the present attribute keeps its
    /// value. Add can't return null here, as the lookup has just missed.
    /// </summary>
    private OrvBuffAffectAttribute Slot(BuffAffectType type, OrvBuffValue source, Action? rcb = null) =>
        GetBuffAffectAtt((int)type) ?? Add((int)type, source, rcb)!;

    private OrvBuffAffectAttribute? Add(int tag, OrvBuffValue source, Action? rcb)
    {
        var attribute = new OrvBuffAffectAttribute();
        attribute.Init(source, rcb);
        // TryAdd leaves an existing entry alone, so for a taken number the new attribute is
        // dropped.
        return mBuffAffectAtts.TryAdd(tag, attribute) ? attribute : null;
    }
}
