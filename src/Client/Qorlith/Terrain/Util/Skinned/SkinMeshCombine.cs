namespace Qorlith;

public class SkinMeshCombine : Component
{
    public void Init(WorldData world)
    {
    }

    public void Apply()
    {
    }

    public void UpdateSMC(Vector3 bcenter, float bsize)
    {
    }

    public void ClearCache()
    {
    }
}
