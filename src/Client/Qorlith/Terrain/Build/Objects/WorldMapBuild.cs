namespace Qorlith;

public class WorldMapBuild
{
    public int width, height, size;
    public BuildState buildState;

    public void Init(World w) => (width, height, size) = (w.CameraRig.width, w.CameraRig.height, w.WorldInfo.LogicServerSizeX);

    public void UpdateBuild()
    {
    }
}
