using Engine;

namespace Orvane;

/// <summary>
/// Keeps units of one side from piling onto each other. Once a second it looks who is near, and five times a second it
/// works out how they push the unit away.
/// </summary>
public class OrvSteerController(OrvUnitMove owner)
{
    private const int MAX_NEIGHBOR = 5;
    private const float BlockDistance = 0.95f;

    private static readonly fInt RADAR_TIME = 1;
    private static readonly fInt TICK_TIME = 0.2f;
    private static readonly fInt FORCE_WEIGHT = 0.6f;
    private static readonly fInt STATIC_FORCE_WEIGHT = 0.4f;
    private static readonly fInt MAX_FORCE = 3;
    private static readonly fInt MaxForceSquared = MAX_FORCE * MAX_FORCE;
    private static readonly fInt CarrierPush = 15;

    /// <summary>
    /// The largest square whose root <see cref="fInt.Sqrt"/> finds without overflow. A longer force couldn't be cut to its limit,
    /// and units in the same position would fling one another off the field.
    /// </summary>
    private static readonly fInt MostSquared = 6_073_999;

    /// <summary>Longer than any measurable force, and short enough to be squared.</summary>
    private static readonly fInt MostComponent = 2500;

    public bool enabled = true;

    private readonly OrvUnit unit = owner.Unit;

    /// <summary>The first ones found; the others don't count.</summary>
    private readonly List<OrvUnit> mNeighbors = new(MAX_NEIGHBOR);
    private readonly OrvUnitFilter.OrvUnitFiltParam mParam = new();
    private fInt mRadarTimer;
    private fInt mTickTimer;
    private fVector3 mCalculatedForce;

    /// <summary>A unit stood in the way at the last <see cref="CheckBlock"/>.</summary>
    public bool IsBlock { get; private set; }

    private bool IsCarrier => unit.UnitType == OrvUnitType.SUT_CARRIER;

    public void Update(fInt dt)
    {
        mRadarTimer += dt;
        if (mRadarTimer > RADAR_TIME)
        {
            mRadarTimer = default;
            UpdateRadar();
        }
        mTickTimer += dt;
        if (mTickTimer > TICK_TIME)
        {
            mTickTimer = default;
            CalculateForce(owner.DesiredVelocity, 1, false);
        }
    }

    /// <summary>Looks around each of the unit's boxes, until one has no unit near.</summary>
    public void UpdateRadar()
    {
        mNeighbors.Clear();
        mParam.Reset();
        mParam.AddFP_FiltEnemy(unit.uTeamId, false).AddFP_SearchType(OrvUnitType.SUT_CARRIER);
        if (!IsCarrier)
            mParam.AddFP_SearchType(OrvUnitType.SUT_SOLDIER);
        fInt reach = IsCarrier ? 3 : 2;
        foreach (OrvCollider collider in unit.UnitAttribute.Collider)
        {
            ref OrvQuadRect box = ref collider.Bound;
            var area = new OrvQuadRect(box.X, box.Y, box.Width * reach, box.Height * reach);
            if (mNeighbors.Count == MAX_NEIGHBOR || unit.UnitMgr.Filter.SearchColliders(area, mParam) is not { } near)
                return;
            for (int i = 0; i < near.Count && mNeighbors.Count < MAX_NEIGHBOR; i++)
                mNeighbors.Add(near[i].HoldObj!);
        }
    }

    /// <param name="_v">Where the unit wants to go.</param>
    /// <param name="force">Units ahead push too, not only those behind.</param>
    public void CalculateForce(fVector3 _v, float fartor, bool force)
    {
        mCalculatedForce = default;
        bool isStanding = _v == fVector3.zero;
        if (isStanding && IsCarrier)
            return;
        fInt weight = (isStanding ? STATIC_FORCE_WEIGHT : FORCE_WEIGHT) * (fInt)fartor;
        foreach (OrvUnit other in mNeighbors)
        {
            if (other == unit || other.mSoldierAttribute is null)
                continue;
            if (other.UnitType == OrvUnitType.SUT_CARRIER)
                mCalculatedForce += PushOfCarrier(other, weight);
            else if (force || weight == STATIC_FORCE_WEIGHT || IsBehind(other, _v))
                mCalculatedForce += PushOfSoldier(other, weight);
        }
        while (!IsMeasurable(mCalculatedForce))
            mCalculatedForce /= 2;
        if (mCalculatedForce != fVector3.zero)
            PushSideways(_v);
        if (mCalculatedForce.sqrMagnitude >= MaxForceSquared)
            mCalculatedForce = mCalculatedForce.normalized * MAX_FORCE;
    }

    /// <summary>How the unit is pushed, at most by <see cref="MAX_FORCE"/>. A force whose square rounds to 0 is none.</summary>
    public Vector3 GetForce()
    {
        fInt squared = mCalculatedForce.sqrMagnitude;
        if (squared == 0)
            mCalculatedForce = default;
        else if (squared >= MaxForceSquared)
            mCalculatedForce = mCalculatedForce.normalized * MAX_FORCE;
        return mCalculatedForce;
    }

    public void CheckBlock()
    {
        if (mNeighbors.Count > 0)
            IsBlock = mNeighbors.Exists(other =>
                other != unit && Vector3.Dot(unit.mCurDir, other.CurPosV3 - unit.CurPosV3) >= BlockDistance);
    }

    private static bool IsMeasurable(fVector3 force) =>
        fInt.Abs(force.x) <= MostComponent && fInt.Abs(force.z) <= MostComponent && force.sqrMagnitude <= MostSquared;

    private static fInt SizeOf(OrvUnit soldier) => soldier.mSoldierAttribute!.UnitData.FirstSize;

    private static fVector3 OnGround(fVector3 way) => new(way.x, default, way.z);

    private bool IsBehind(OrvUnit other, fVector3 direction) =>
        Vector3.Dot(OnGround(other.CurPos - unit.CurPos), direction) < 0;

    /// <summary>Carriers push at any distance, across their own direction.</summary>
    private fVector3 PushOfCarrier(OrvUnit carrier, fInt weight)
    {
        fVector3 way = unit.CurPos - carrier.CurPos;
        fVector3 side = carrier.mCurLeftDir;
        if (fVector3.Dot(side, OnGround(way)) > 0)
            side = -side;
        fVector3 push = side * weight * CarrierPush;
        fInt squared = way.sqrMagnitude;
        return squared == 0 ? push : push / squared;
    }

    private fVector3 PushOfSoldier(OrvUnit soldier, fInt weight)
    {
        fVector3 way = unit.CurPos - soldier.CurPos;
        fInt squared = way.sqrMagnitude;
        fInt reach = SizeOf(unit) + SizeOf(soldier);
        return squared > 0 && squared < reach * reach ? OnGround(way).normalized * weight / squared : default;
    }

    /// <summary>No unit is pushed back: such a push goes sideways. A standing unit has no side, and stays.</summary>
    private void PushSideways(fVector3 direction)
    {
        if (Vector3.Dot(unit.mCurDir, mCalculatedForce) >= 0)
            return;
        fVector3 side = fVector3.Cross(direction.normalized, fVector3.up);
        if (fVector3.Dot(side, mCalculatedForce) < 0)
            side = -side;
        mCalculatedForce = -(side * mCalculatedForce.magnitude);
    }
}
