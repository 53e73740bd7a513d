namespace Orvane;

/// <summary>Sends a soldier into the cover ahead of it, and out again when its fight is over.</summary>
public class ULA_S_TemShield(OrvAIer aier, OrvAIBase? data) : ULA_Behaviour<ULA_S_TemShield_Data>(aier, data)
{
    private readonly OrvUnitFilter.OrvUnitFiltParam mFParam = new();
    private bool hasSearched;

    /// <summary>Where the last search was made: from the same position the next one finds no more.</summary>
    private fVector3 mPrePoint;

    /// <summary>Seconds since the soldier last fought.</summary>
    private float mFrequencyTime;

    public override void Update(float _dt)
    {
        if (Soldier is not { } soldier)
            return;
        if (Values.RequireCondition == 0 && !soldier.AttackState)
        {
            mFrequencyTime += _dt;
            if (mFrequencyTime <= Values.NextShieldFrequency)
                return;
            mFrequencyTime = 0;
            if (soldier.isShieldState)
                soldier.ExitShield();
            return;
        }
        mFrequencyTime = 0;
        if (soldier.isShieldState || hasSearched && (Unit.CurPos - mPrePoint).sqrMagnitude <= 1)
            return;
        (hasSearched, mPrePoint) = (true, Unit.CurPos);
        FindCover();
    }

    private void FindCover()
    {
        fInt side = 2 * (fInt)Values.SreachRadius;
        var area = new OrvQuadRect(Unit.CurPos.x, Unit.CurPos.z, side, side);
        mFParam.Reset();
        mFParam.AddFP_ActiveShield(true).AddFP_Source(Unit);
        Unit.UnitMgr.Filter.SearchNearsetBlindage(area, mFParam)?.mBuildAttribute?.AddHolder2Node(Unit);
    }
}
