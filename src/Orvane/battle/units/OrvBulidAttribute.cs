using Engine;

namespace Orvane.Unit;

/// <summary>The attribute of buildings: they stand on ground of the level and may give cover.</summary>
public class OrvBulidAttribute : OrvUnitAttribute
{
    /// <summary>The building's id in the level.</summary>
    public int mUniqId;

    public OrvBulidAttribute(OrvUnit unit, UnitParam param) : base(unit, param)
    {
    }

    public OrvUnitDefenseData DefenseData => (OrvUnitDefenseData)mUnit.Data!;
    public float UnitAttributeMaxHp => throw new NotImplementedException();
    public float UnitAttributeDefense => throw new NotImplementedException();
    public float UnitAttributeWeaponCoef => throw new NotImplementedException();

    /// <summary>The building has places for soldiers.</summary>
    public bool IsHolder => throw new NotImplementedException();

    /// <summary>Sends a soldier into the first free place that faces its fight.</summary>
    public bool AddHolder2Node(OrvUnit unit) => throw new NotImplementedException();

    public void RemoveHolder4Node(OrvUnit unit) => throw new NotImplementedException();

    public void UpdateNodes() => throw new NotImplementedException();

    public void ClearAllNodes() => throw new NotImplementedException();

    public void SetSlotNode(List<OrvSlotNode>? nodes) => throw new NotImplementedException();

    /// <summary>Gives the building its ground.</summary>
    public void SetBoundSpaces(List<OrvLevelSpace> spaces) => throw new NotImplementedException();

    /// <summary>Tags the ground for the path finder.</summary>
    public void UpdateLevelTag(Box bound, int tag) => throw new NotImplementedException();

    public void SetBoundsTag(int tag) => throw new NotImplementedException();

    /// <summary>Frees the building's ground.</summary>
    public void RemoveAndUpdateReginon(int tag) => throw new NotImplementedException();
}
