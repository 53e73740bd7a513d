namespace Qorlith;

/// <summary>Asks for the projected shadow of something in the scenery while that is on the screen.</summary>
public class QorRefrushProjShadow : Component
{
    /// <summary>Around the object's position, not turned with it.</summary>
    public BoundingBox bound;

    public QorTrackPathManager? mgr;

    protected override void OnUpdate()
    {
        if (mgr != null)
            mgr.ReportCaster(new(bound.Center + Owner.Position, bound.HalfExtents), Owner.Position);
    }
}
