namespace Qorlith;

public class TLineManager
{
    public TLine? Push(
        int id, Vector3 start, Vector3 end, Vec2Int targetPos, Color color, float speed, int plane_type, int type, int status,
        int entryType, int cur_time, int start_time, int total_time, bool isEffect) => null;

    public TLine? Push4OnlyLine(Vector3 start, Vector3 end, Color color, float speed) => null;

    public TLineManager(WorldData world, int count, TLineSetting setting, int layer)
    {
    }

    public void Pop(TLine line)
    {
    }

    public void Apply()
    {
    }

    public void Update(float dt)
    {
    }

    public void UpdateBound(Vector3 center, float size)
    {
    }

    public void DrawLine()
    {
    }
}
