namespace Orvane;

/// <summary>
/// A behaviour that decides for a unit. It is made, and enabled, while the unit's attribute is still being made: until the
/// first update only the unit itself is there.
/// </summary>
public abstract class ULA_Behaviour<TData>(OrvAIer aier, OrvAIBase? data) : OrvAI(aier, data)
    where TData : OrvLogicAIData, new()
{
    protected OrvUnit Unit => field ??= ((OrvULogic)mAIer!.Entity!).BindUnit!;
    protected OrvUnitAttribute Attribute => field ??= Unit.UnitAttribute;

    /// <summary>Null for buildings.</summary>
    protected OrvSoldierAttribute? Soldier => Attribute as OrvSoldierAttribute;

    protected OrvRoot Root => field ??= Unit.UnitMgr.GetRoot();

    /// <summary>The behaviour's record; the defaults when it was made without one.</summary>
    protected TData Values => field ??= (TData?)mAIData ?? new();
}
