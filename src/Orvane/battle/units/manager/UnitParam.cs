using Engine;

namespace Orvane.Unit;

/// <summary>What a unit starts with: a chain of calls that ends in <see cref="GenerateUnit"/>.</summary>
public class UnitParam : IAstarPooledObject
{
    public Vector3 pos;
    public Vector3 dir;
    public int teamid = -1;
    public float born;
    public OrvUnitData? unitData;
    public OrvUnitDefenseData? buildData;
    public int data_id;
    public OrvUnitBonus? bonus;
    public string tag = "";
    public bool guideTarget;
    public int initalState;
    public OrvUnitMgr? mgr;

    public UnitParam Pos(Vector3 value)
    {
        pos = value;
        return this;
    }

    public UnitParam Dir(Vector3 value)
    {
        dir = value;
        return this;
    }

    public UnitParam Teamid(int value)
    {
        teamid = value;
        return this;
    }

    /// <summary>Seconds until the unit acts and can be attacked.</summary>
    public UnitParam Born(float value)
    {
        born = value;
        return this;
    }

    /// <summary>The row of a soldier or carrier.</summary>
    public UnitParam UnitData(int id)
    {
        data_id = id;
        unitData = mgr?.UnitTableData?.GetData(id);
        return this;
    }

    /// <summary>The row of a building.</summary>
    public UnitParam BuildData(int id)
    {
        data_id = id;
        buildData = mgr?.BuildTableData?.GetData(id);
        return this;
    }

    public UnitParam Bonus(OrvUnitBonus? value)
    {
        bonus = value;
        return this;
    }

    public UnitParam Tag(string? value)
    {
        tag = value ?? "";
        return this;
    }

    public UnitParam GuideTarget(bool value)
    {
        guideTarget = value;
        return this;
    }

    /// <summary>What the unit shows until it acts, as a value of <see cref="OrvUnitAnimState"/>.</summary>
    public UnitParam InitalState(int value)
    {
        initalState = value;
        return this;
    }

    public OrvUnit? GenerateUnit() => mgr?.GenerateUnit(this);

    public void Reset()
    {
        (pos, dir) = (Vector3.Zero, Vector3.Zero);
        (teamid, born, initalState) = (-1, 0, 0);
        (unitData, buildData, bonus, mgr) = (null, null, null, null);
        (tag, guideTarget) = ("", false);
    }

    public void OnEnterPool() => Reset();
}
