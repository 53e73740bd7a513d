namespace Qorlith;

public class WorldMapMgr : Component, IWorldData
{
    public static WorldMapMgr? instance;
    public static bool IsDebug;

    public World? world;
    public World3DCamera? worldCamera;
    public bool NoUpdateWorld = true;

    public bool enable_hot_fixed_debug => false;

    public ProtoMsg.SEntryData? ShowTileInfo(int x, int y) => null;

    public void PlayEffect(int x, int y, int id, float time) => world?.worldMapEffect?.ShowEffect(x, y, id, time);

    public Vector3 GetCurPosToWorldPos(int x, int y, float height) => default;

    public void ClearLine()
    {
    }

    public int FollowId() => 0;

    public Vector2 GetInitPos() => default;

    public void SetCamera(Vector3 pos)
    {
    }
}
