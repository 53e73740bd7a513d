namespace Qorlith;

/// <summary>A path for ambient movers, through the positions of some objects.</summary>
public class QorTrackPath : Component
{
    /// <summary>For editing views.</summary>
    public Color PathColor = Color.White;

    public List<SceneObject> nodeTrf = [];

    public List<Vector3> nodes => nodeTrf.ConvertAll(static node => node.Position);
}
