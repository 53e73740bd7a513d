namespace Orvane;

/// <summary>Finds units by place, team and kind. One search at a time: its results hold until the next one.</summary>
public partial class OrvUnitFilter
{
    /// <summary>The nearest unit in the area.</summary>
    public OrvUnit? SearchNearsetUnit(in OrvQuadRect quad, OrvUnitFiltParam? param) => throw new NotImplementedException();

    public OrvUnit? SearchFarthestUnit(in OrvQuadRect quad, OrvUnitFiltParam? param) => throw new NotImplementedException();

    public OrvUnit? SearchNearsetUnit4Healer(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    public OrvUnit? SearchFarthestUnit4Healer(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    /// <summary>Fills the list with up to so many units, the nearest first.</summary>
    public void SearchNearsetUnits(
        List<OrvUnit> output, int maxcount, in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    /// <summary>Units in the area, the nearest first; null when there are none. The list is reused by the next search.</summary>
    public List<OrvCollider>? SearchUnits(in OrvQuadRect quad, OrvUnitFiltParam? param, int count = -1) =>
        throw new NotImplementedException();

    /// <inheritdoc cref="SearchUnits"/>
    public List<OrvCollider>? SearchColliders(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    /// <inheritdoc cref="SearchUnits"/>
    public List<OrvCollider>? SearchCollidersEx(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    /// <summary>The nearest building in front that gives cover.</summary>
    public OrvUnit? SearchNearsetBlindage(in OrvQuadRect quad, OrvUnitFiltParam? param) => throw new NotImplementedException();

    public void SearchBarrier(in OrvQuadRect quad, List<OrvCollider> collidables, OrvUnitFiltParam? param) =>
        throw new NotImplementedException();

    /// <summary>The unit of a list that is nearest to the searching one.</summary>
    public OrvUnit? SearchNearsetUnit(List<OrvUnit>? units, OrvUnitFiltParam param) => throw new NotImplementedException();
}
