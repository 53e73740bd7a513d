namespace Qorlith;

/// <summary>One slot of the line mesh: a flat strip along a <see cref="TTrail"/>. It is hidden by clearing its colours.</summary>
public sealed class TLine
{
    public const int VerticesPerPoint = 2, IndicesPerPoint = 6;

    private readonly float halfWidth, tileLength;
    private float speed;

    public TLine(int index, WorldData world)
    {
        TLineSetting setting = world.TerrainLineSetting;
        halfWidth = setting.line_width;
        tileLength = setting.tile_length;
        Index = index;
        Trail = new(world, this, setting.point_num, setting.min_dis);
        VCount = setting.point_num * VerticesPerPoint;
        TCount = setting.point_num * IndicesPerPoint;
        VIndex = index * VCount;
        TIndex = index * TCount;
        Vs = new Vector3[VCount];
        Ns = new Vector3[VCount];
        Us = new Vector2[VCount];
        Cs = new Color[VCount];
        Ts = new int[TCount];
        WriteTriangles();
    }

    public int Index { get; }
    public TTrail Trail { get; private set; }
    public Color LineColor { get; private set; } = Color.White;

    /// <summary>Whether the slot holds a line.</summary>
    public bool Vaild { get; private set; }

    /// <summary>Whether the mesh must copy this slot again.</summary>
    public bool NeedUpdate { get; private set; }

    /// <summary>Whether the speed is all that has changed.</summary>
    public bool NeedUpdateLine { get; private set; }

    public Vector3[] Vs { get; private set; }
    public Vector2[] Us { get; private set; }
    public Color[] Cs { get; private set; }

    /// <summary>Indices into the whole mesh.</summary>
    public int[] Ts { get; private set; }

    /// <summary>The shader takes the texture's scroll speed from their x.</summary>
    public Vector3[] Ns { get; private set; }

    public int VCount { get; private set; }
    public int TCount { get; private set; }
    public int VIndex { get; }
    public int TIndex { get; }

    public void Set(int id, Vector3 start, Vector3 end, Vec2Int targetPos, Color color, float lineSpeed, int plane_type,
        int type, int status, int entryType, int cur_time, int start_time, int total_time, bool isEffect)
    {
        SetPath(start, end, color, lineSpeed);
        Trail.SetVehice(id, targetPos, plane_type, type, status, entryType, cur_time, start_time, total_time, isEffect);
        if (Trail.VaildT && !Trail.isArrived)
            UpdateLine();
    }

    public void SetOnlyLine(Vector3 start, Vector3 end, Color color, float lineSpeed)
    {
        SetPath(start, end, color, lineSpeed);
        UpdateLine();
    }

    /// <summary>Gives the vehicle back and empties the slot.</summary>
    public void Hide()
    {
        Trail.ClearVehice();
        if (!Vaild)
            return;
        ForceHide();
        Vaild = false;
    }

    public void ForceHide()
    {
        Array.Clear(Cs);
        MarkChanged();
    }

    /// <summary>Lays the strip along the path.</summary>
    public void UpdateLine()
    {
        Array.Clear(Cs);
        if (Trail.VaildCount == 0)
            return;
        Vector3 side = new Vector3(Trail.Forward.Z, 0, -Trail.Forward.X).Normalized * halfWidth;
        for (int point = 0; point < Trail.VaildCount; point++)
        {
            float u = Trail.PointDis[point] / tileLength;
            Vs[point * 2] = Trail.Points[point] + side;
            Vs[point * 2 + 1] = Trail.Points[point] - side;
            Us[point * 2] = new(u, 0);
            Us[point * 2 + 1] = new(u, 1);
        }
        Array.Fill(Cs, LineColor);
        Array.Fill(Ns, new Vector3(speed, 0, 0));
        MarkChanged();
    }

    public void UpdateLineSpeed()
    {
        if (Trail.VaildCount == 0)
            return;
        Array.Fill(Ns, new Vector3(speed, 0, 0));
        // A whole change that still waits for the mesh must stay one.
        if (!NeedUpdate)
            NeedUpdate = NeedUpdateLine = true;
    }

    /// <param name="time">Server time, start time and duration.</param>
    public void UpdateSpeedTime(float lineSpeed, Vector3 time)
    {
        if (!Vaild && Trail.VaildCount == 0)
            return;
        speed = lineSpeed;
        Trail.UpdateVehiceTime(time);
        UpdateLineSpeed();
    }

    public void Update()
    {
        if (Vaild)
            Trail.UpdateVehice();
    }

    /// <summary>The mesh has taken the changes.</summary>
    public void Reset() => NeedUpdate = NeedUpdateLine = false;

    /// <summary>Frees its buffers. The line can't be used afterwards.</summary>
    public void Destroy()
    {
        Trail.Destroy();
        (Vs, Ns, Us, Cs, Ts) = ([], [], [], [], []);
        VCount = TCount = -1;
    }

    private void SetPath(Vector3 start, Vector3 end, Color color, float lineSpeed)
    {
        speed = lineSpeed;
        LineColor = color;
        Trail.Reset();
        Trail.Set(start, end);
        Vaild = true;
    }

    private void MarkChanged() => (NeedUpdate, NeedUpdateLine) = (true, false);

    private void WriteTriangles()
    {
        int written = 0;
        for (int triangle = 0; triangle < VCount - 2; triangle++)
        {
            int first = VIndex + triangle;
            bool isEven = triangle % 2 == 0;
            Ts[written++] = isEven ? first : first + 2;
            Ts[written++] = first + 1;
            Ts[written++] = isEven ? first + 2 : first;
        }
        Ts.AsSpan(written).Fill(Ts[written - 1]);
    }
}
