namespace Qorlith;

/// <summary>A building's shadow: a projected one while this component is on, else a painted plane.</summary>
public class QorBuild : Component
{
    public SceneObject? ShadowPlane;
    public Renderer? mesh;

    public void Active() => UseProjectedShadow(true);

    public void Unactive() => UseProjectedShadow(false);

    public void UpdateShadow() => BattleScenery.ReportCaster(mesh, Owner.Position);

    protected override void OnUpdate() => UpdateShadow();

    private void UseProjectedShadow(bool isProjected)
    {
        ShadowPlane?.Active = !isProjected;
        Enabled = isProjected;
    }
}
