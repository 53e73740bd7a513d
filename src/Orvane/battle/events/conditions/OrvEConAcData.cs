namespace Orvane;

/// <summary>Actions that wait for conditions. An entry that couldn't be read is null.</summary>
public class OrvEConAcData : OrvEData
{
    /// <summary>What the conditions together must come to.</summary>
    public bool TargetResult = true;

    public List<OrvEAConditionBase?>? Conditions;
    public List<OrvEActionBase?>? Succeed;
}
