namespace Qorlith;

public class WorldMapAircraft
{
    public void Init(World w)
    {
    }

    public void Aircraft()
    {
    }

    public void UpdateAircraft()
    {
    }
}
