namespace Qorlith;

/// <summary>Leads an editing view to the running battle, whose spatial index it shows.</summary>
public class QorQuadSpaceShow : Component
{
    public OrvRoot? GetRoot() => SceneManager.instance.gOrvRoots;
}
