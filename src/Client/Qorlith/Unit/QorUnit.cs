namespace Qorlith;

/// <summary>How a battle's unit looks. So far it only holds what its template names.</summary>
public class QorUnit : Component
{
    /// <summary>What stands there: screens show it alone.</summary>
    public SceneObject? _modelPrefab;

    /// <summary>The same with fewer triangles.</summary>
    public SceneObject? _lowModelPrefab;

    // Effects by name; empty when the unit has none.
    public string Eff_BornEffectName = "";
    public string Eff_DeadEffectName = "";
    public string Eff_DiffacHurtName = "";
    public string EFf_FireHurtName = "";
    public string Eff_FlamethrowerName = "";
    public string Eff_PointHurtName = "";
    public string RifleFireName = "";
}
