using System.Diagnostics.CodeAnalysis;

namespace Orvane;

/// <summary>
/// Finds units by position, team and kind. One search at a time: the list of one holds until the next. A unit is judged once a
/// search, by the first of its colliders that comes up.
/// </summary>
public partial class OrvUnitFilter(OrvUnitMgr mgr, OrvSpaceList spaces)
{
    /// <summary>Classes of buildings that no search for units finds.</summary>
    public static readonly int IgnoreFilt_shield = 201;

    public static readonly int IgnoreFilt_barrier = 202;
    public static readonly int IgnoreFilt_mine = 300;

    private const int NoLimit = -1;

    private readonly OrvUnitFiltParam mDefaultParam = new();
    private List<OrvCollider>? mTmpCollidables = [];

    /// <summary>The number of the query in progress; a unit keeps the last one that met it.</summary>
    private int query = 1;

    public SearchFiltBaseFunc SfBaseFunc => field ??= new(this);
    public SearchFiltBaseFuncEx SfBaseFuncEx => field ??= new(this);
    public SearchFiltHealerFunc SfHealerFunc => field ??= new(this);
    public SearchFiltUnitFunc SfUnitFunc => field ??= new(this);
    public SearchFiltBlindageFunc SfBlindageFunc => field ??= new(this);

    internal OrvUnitMgr Mgr => mgr;
    internal OrvSpaceList Spaces => spaces;

    public OrvUnit? SearchNearsetUnit(in OrvQuadRect quad, OrvUnitFiltParam? param) => Pick(quad, SfUnitFunc, param, true);

    public OrvUnit? SearchFarthestUnit(in OrvQuadRect quad, OrvUnitFiltParam? param) => Pick(quad, SfUnitFunc, param, false);

    public OrvUnit? SearchNearsetUnit4Healer(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        Pick(quad, SfHealerFunc, param, true);

    public OrvUnit? SearchFarthestUnit4Healer(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        Pick(quad, SfHealerFunc, param, false);

    /// <summary>Fills the list with up to so many units, the nearest first.</summary>
    public void SearchNearsetUnits(List<OrvUnit> output, int maxcount, in OrvQuadRect quad, OrvUnitFiltParam? param)
    {
        output.Clear();
        if (!Search(quad, SfUnitFunc, param))
            return;
        if (param is { IgnoreShield: false, Source: { } source })
        {
            source.UnitAttribute.FiltUnit4Barriers(output, mTmpCollidables, maxcount);
            return;
        }
        for (int i = 0; i < mTmpCollidables.Count && i < maxcount; i++)
            output.Add(mTmpCollidables[i].HoldObj!);
    }

    /// <summary>Units in the area, the nearest first; null when there are no units. The next search reuses the list.</summary>
    public List<OrvCollider>? SearchUnits(in OrvQuadRect quad, OrvUnitFiltParam? param) => List(quad, SfUnitFunc, param);

    /// <summary>As <see cref="SearchUnits"/>, but low colliders may be passed over.</summary>
    public List<OrvCollider>? SearchColliders(in OrvQuadRect quad, OrvUnitFiltParam? param) => List(quad, SfBaseFunc, param);

    /// <summary>As <see cref="SearchColliders"/>, but only classes of units that were asked for.</summary>
    public List<OrvCollider>? SearchCollidersEx(in OrvQuadRect quad, OrvUnitFiltParam? param) =>
        List(quad, SfBaseFuncEx, param);

    /// <summary>The nearest building in front that gives cover.</summary>
    public OrvUnit? SearchNearsetBlindage(in OrvQuadRect quad, OrvUnitFiltParam? param)
    {
        Begin(SfBlindageFunc, param);
        spaces.SearchShieldArea(quad, ref mTmpCollidables, SfBlindageFunc, NoLimit);
        return End(SfBlindageFunc) ? mTmpCollidables[0].HoldObj : null;
    }

    /// <summary>Fills the list with barriers, in no order.</summary>
    public void SearchBarrier(in OrvQuadRect quad, ref List<OrvCollider>? collidables, OrvUnitFiltParam? param)
    {
        Begin(SfBaseFunc, param);
        spaces.SearchBarrierArea(quad, ref collidables, SfBaseFunc, NoLimit);
        SfBaseFunc.Clear();
    }

    /// <summary>The unit of a list that is nearest to the searching one; of equally near ones the first.</summary>
    public OrvUnit? SearchNearsetUnit(List<OrvUnit>? units, OrvUnitFiltParam param)
    {
        if (units is not { Count: > 0 })
            return null;
        if (param.Source is not { } source)
            return units[0];
        OrvUnit? nearest = null;
        fInt least = default;
        foreach (OrvUnit unit in units)
        {
            fInt distance = SquaredDistance(source, unit);
            if (nearest is null || distance < least)
                (nearest, least) = (unit, distance);
        }
        return nearest;
    }

    /// <summary>Lets the next query judge every unit again.</summary>
    public void ClearTmpObj() => query++;

    public void Clear() => mTmpCollidables?.Clear();

    /// <summary>On the ground.</summary>
    internal static fInt SquaredDistance(OrvUnit from, OrvUnit to)
    {
        fInt x = to.CurPos.x - from.CurPos.x, z = to.CurPos.z - from.CurPos.z;
        return x * x + z * z;
    }

    /// <summary>False when the query has met the unit before.</summary>
    internal bool JudgeFirst(OrvUnit unit)
    {
        if (unit.JudgedIn == query)
            return false;
        unit.JudgedIn = query;
        return true;
    }

    private OrvUnit? Pick(in OrvQuadRect quad, SearchFiltFunc filter, OrvUnitFiltParam? param, bool nearest)
    {
        if (!Search(quad, filter, param))
            return null;
        if (!nearest)
            mTmpCollidables.Reverse();
        return param is { IgnoreShield: false, Source: { } source }
            ? source.UnitAttribute.FiltUnit4Barrier(mTmpCollidables)
            : mTmpCollidables[0].HoldObj;
    }

    private List<OrvCollider>? List(in OrvQuadRect quad, SearchFiltFunc filter, OrvUnitFiltParam? param) =>
        Search(quad, filter, param) ? mTmpCollidables : null;

    [MemberNotNullWhen(true, nameof(mTmpCollidables))]
    private bool Search(in OrvQuadRect quad, SearchFiltFunc filter, OrvUnitFiltParam? param)
    {
        Begin(filter, param);
        if (filter.EnemyTeamIDs is { } teams)
        {
            foreach (int team in teams)
                spaces.SearchTeamArea(team, quad, null, ref mTmpCollidables, filter, NoLimit, false);
        }
        else
        {
            spaces.SearchTeamArea(filter.TeamID, quad, null, ref mTmpCollidables, filter, NoLimit, false);
        }
        spaces.SearchAllEnemTeamArea(quad, null, ref mTmpCollidables, filter, NoLimit, false);
        return End(filter);
    }

    private void Begin(SearchFiltFunc filter, OrvUnitFiltParam? param)
    {
        ClearTmpObj();
        mTmpCollidables!.Clear();
        filter.Init(param ?? mDefaultParam);
    }

    [MemberNotNullWhen(true, nameof(mTmpCollidables))]
    private bool End(SearchFiltFunc filter)
    {
        filter.Clear();
        NearestComparer.Sort(mTmpCollidables!);
        return mTmpCollidables!.Count > 0;
    }
}
