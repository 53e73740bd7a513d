/// <summary>Shows aircraft over the world map, as long as that is open. There is no map yet, and nothing to show.</summary>
public class PlaneCamera : Component
{
    /// <summary>None while no map is open.</summary>
    public static PlaneCamera? Instance { get; private set; }

    public void Close() => Owner.Destroy();

    protected override void OnCreate() => Instance = this;

    protected override void OnDestroyed() => Instance = null;
}
