namespace Qorlith;

/// <summary>
/// Lets a developer try out how crowds move on the grid. A adds a mover, W a group, the right button a group at the pointer;
/// the left button sends all there, D stops them, and S removes the oldest.
/// </summary>
public class QorGridMap : GridHolder
{
    private const int GroupWidth = 10, GroupHeight = 30, GroupSize = 9;
    private const float RayLength = 1000;

    /// <summary>Of new movers.</summary>
    public float speed = 1;

    /// <summary>The layers that the pointer meets.</summary>
    public int mouseLayer;

    private readonly List<QorGridObj> mObjs = [];

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<QorGridObj> Movers => mObjs;

    internal Mesh MarkerMesh => field ??= Primitives.Sphere();
    internal Material MarkerMaterial => field ??= new Material(Shader.Find("Lit")!) { Color = new(1, 0.6f, 0.2f) };

    private static int AnySize => GameRandom.Range(1, 4);

    /// <summary>Adds a mover somewhere in an area, or else beside that cell or another mover.</summary>
    /// <param name="cx">With <paramref name="cy"/> the area's lower left cell.</param>
    public bool AddObj(int cx, int cy, int w, int h, int size)
    {
        var mover = new QorGridObj(this, size) { Speed = speed };
        (int x, int y) = (cx + GameRandom.Range(0, w - 1), cy + GameRandom.Range(0, h - 1));
        if (!mover.init(x, y) && !PlaceNearby(mover, x, y))
        {
            DebugUtils.Log($"ADD Obj Failed！！！！！！！！！！: {size},{x},{y}");
            mover.Destroy();
            return false;
        }
        DebugUtils.Log($"ADD Obj: {mover.GriObj.guid},{size},{mover.GriObj.lb_x},{mover.GriObj.lb_y}");
        mObjs.Add(mover);
        return true;
    }

    /// <summary>Adds movers around a cell, in an area that grows until all have room or none is to be found.</summary>
    public void AddObjs(int cx, int cy, int w, int h, int count, int size)
    {
        while (count > 0)
        {
            int missing = count;
            while (count > 0 && AddObj(cx - w / 2, cy - h / 2, w, h, size))
                count--;
            (int W, int H) grown = (Grow(w, cx, map.Width), Grow(h, cy, map.Height));
            if (count == missing && grown == (w, h))
                return;
            (w, h) = grown;
        }

        static int Grow(int side, int middle, int cells) =>
            side <= 0 || middle - side / 2 <= 0 && middle - side / 2 + side >= cells ? side : side + side / 2;
    }

    /// <summary>Sends each mover to a cell of its own near this one.</summary>
    public void MoveTo(int x, int y)
    {
        int side = 2 * (int)MathF.Ceiling(MathF.Sqrt(mObjs.Count));
        foreach (QorGridObj mover in mObjs)
            mover.SetTargetPoint(x - side / 2 + GameRandom.Range(0, side), y - side / 2 + GameRandom.Range(0, side));
    }

    /// <returns>The point under the pointer; zero when there is none.</returns>
    public Vector3 MouseRay() =>
        Camera.Main is { } camera && Game.Physics.Raycast(camera.ScreenRay(Game.Input.Pointer), RayLength, mouseLayer) is { } hit
            ? hit.Point
            : Vector3.Zero;

    public void UpdateObj()
    {
        foreach (QorGridObj mover in mObjs)
            mover.Update(Clock.Delta);
    }

    protected override void OnCreate() => BuildMap();

    protected override void OnUpdate()
    {
        FollowKeys();
        FollowMouse();
        UpdateObj();
    }

    private static bool WasPressed(Key key) => Game.Input.Pressed.Contains(key);

    private void FollowKeys()
    {
        if (WasPressed(Key.A))
            AddObj(0, 0, width, height, AnySize);
        if (WasPressed(Key.W))
            AddObjs(15, 15, GroupWidth, GroupHeight, GroupSize, AnySize);
        if (WasPressed(Key.D))
            mObjs.ForEach(static mover => mover.Stop());
        if (WasPressed(Key.S) && mObjs.Count > 0)
        {
            mObjs[0].Destroy();
            mObjs.RemoveAt(0);
        }
    }

    private void FollowMouse()
    {
        if (!WasPressed(Key.RightButton) && !WasPressed(Key.LeftButton))
            return;
        Vector3 point = MouseRay();
        map.WorldToGridPos(new(point.X, point.Z), out int x, out int y);
        if (WasPressed(Key.RightButton))
            AddObjs(x, y, GroupWidth, GroupHeight, GroupSize, AnySize);
        if (!WasPressed(Key.LeftButton))
            return;
        foreach (QorGridObj mover in mObjs)
            mover.SetTargetPoint(x, y);
    }

    private bool PlaceNearby(QorGridObj mover, int x, int y)
    {
        if (map.FindValidityPosInRound(x, y, mover.GriObj.size, mover.GriObj, out int freeX, out int freeY))
            return mover.init(freeX, freeY);
        foreach (QorGridObj other in mObjs)
        {
            if (map.FindValidityPosInRound(other.GriObj, mover.GriObj, out freeX, out freeY))
                return mover.init(freeX, freeY);
        }
        return false;
    }
}
