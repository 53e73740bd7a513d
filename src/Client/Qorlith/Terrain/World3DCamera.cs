namespace Qorlith;

/// <summary>
/// The rig that the map's camera hangs below. It stands unturned on the ground, at the point that the camera looks at, moves
/// the world along, and reports when other tiles come into view.
/// </summary>
public class World3DCamera : Component
{
    private const float DragFactor = 0.2f;

    public World? world;
    public float speed = 1;

    /// <summary>Of the view, in tiles.</summary>
    public int width = 30, height = 30;

    /// <summary>From the rig's tile to the view's centre, in tiles: a tilted camera sees further ahead than behind.</summary>
    public int offetWidth, offetHeight;

    /// <summary>The rig's tile.</summary>
    public Vec2Int CenterPos;

    /// <summary>The view in tiles, now and as it was last reported.</summary>
    public QuadRect CurdRect, OldCurdRect;

    /// <summary>The view in world units.</summary>
    public QuadRect WCurdRect;

    public QuadRect CheckRect;

    public int ViewWidth => width;
    public int ViewHeight => height;

    /// <summary>Brings the view's rectangles to where the rig stands.</summary>
    public QuadRect ViewRect()
    {
        if (world == null || !world.Vaild)
            return CurdRect;
        WorldData terrain = world.WorldInfo;
        CenterPos = terrain.LBlockMap.WorldPos2WLogicPos(Owner.LocalPosition, terrain);
        CurdRect.SetPos(CenterPos.x + offetWidth, CenterPos.y + offetHeight);
        Vector3 center = default;
        terrain.LBlockMap.WLogicPos2WorldPos(ref center, CenterPos, terrain);
        WCurdRect.SetPos(center.X + offetWidth, center.Z + offetHeight);
        return CurdRect;
    }

    /// <summary>Lets the map follow a drag, whose x and z are the screen's right and up.</summary>
    public void CameraMove(Vector3 delta)
    {
        Vector3 step = delta * (speed * Clock.Delta * DragFactor);
        if (world != null && world.WCamera != null)
            step = Quaternion.FromAxisAngle(Vector3.Up, world.WCamera.Owner.LocalEuler.Y) * step;
        Owner.Position -= step;
    }

    public Vector3 Intersect(Ray ray, Vector3 plane_normal, out float t) =>
        World.Intersect(ray, plane_normal, world == null ? 0 : world.BaseTerrainHeight, out t);

    // Not at its start: scripts make the map and use it in one frame.
    protected override void OnCreate()
    {
        float tile = world == null ? 0 : world.WorldInfo.LogicBlockSize;
        CheckRect = new(0, 0, width / 4, height / 4);
        CurdRect = new(0, 0, width, height);
        WCurdRect = new(0, 0, tile * width, tile * height);
    }

    protected override void OnUpdate()
    {
        if (world == null || !world.Vaild)
            return;
        world.UpdateWorld(Owner.Position);
        QuadRect view = ViewRect();
        if (view.X == OldCurdRect.X && view.Y == OldCurdRect.Y)
            return;
        world.worldMapUpdata.UpdateBuild(view);
        world.worldMapUpdata.UpdateTerritory(view);
        OldCurdRect = view;
    }
}
