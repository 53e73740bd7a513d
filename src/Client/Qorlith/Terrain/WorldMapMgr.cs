namespace Qorlith;

public class WorldMapMgr : Component, IWorldData
{
    public static WorldMapMgr? instance;
    public static bool IsDebug;

    public World? world;
    public World3DCamera? worldCamera;
    public bool NoUpdateWorld = true;

    public int FollowId() => 0;

    public Vector2 GetInitPos() => default;

    public void SetCamera(Vector3 pos)
    {
    }
}
