namespace Qorlith;

/// <summary>Leads from a part of a template to the unit that it belongs to.</summary>
public class QorUnitAsset : Component
{
    public QorUnit? Unit;
}
