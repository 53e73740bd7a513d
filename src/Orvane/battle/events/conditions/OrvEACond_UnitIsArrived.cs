/*
 * Start turns the point and radius into a square on the x-z plane and a filter by tag for all
 * teams. Execute searches with both and reports a unit it finds to the unit manager.
 */
using Engine;

namespace Orvane;

/// <summary>A unit is near a position: in a square around it.</summary>
public class OrvEACond_UnitIsArrived : OrvEAConditionBase, IHasCoordinates
{
    public string? TargetUnitTag;
    public double TagetPoint_x;
    public double TagetPoint_y; // heights don't matter
    public double TagetPoint_z;

    /// <summary>Half the square's side.</summary>
    public double Radius;

    private readonly OrvUnitFilter.OrvUnitFiltParam mFParam = new();
    private OrvQuadRect mRect;

    public override void Start()
    {
        // A radius of 3 gives a side of 6.
        float side = 2 * (float)Radius;
        mRect = new((float)TagetPoint_x, (float)TagetPoint_z, side, side);
        mFParam.AddFP_UnitFiltTag(TargetUnitTag).AddFP_FiltAllTeam();
    }

    public override bool Execute(float _dt)
    {
        if (TargetUnitTag is null || Root.UnitMgr.Filter.SearchNearsetUnit(mRect, mFParam) is not { } unit)
            return false;
        Root.UnitMgr.OnUnitArrived(unit);
        return true;
    }

    void IHasCoordinates.CheckRange()
    {
        FixedRange.Check(new Vector3((float)TagetPoint_x, 0, (float)TagetPoint_z));
        // The whole side must be in range, not just the radius.
        FixedRange.Check(2 * (float)Radius);
    }
}
