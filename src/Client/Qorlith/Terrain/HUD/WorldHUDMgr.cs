namespace Qorlith;

public class WorldHUDMgr : Component
{
    public void InitializeHUD(int kind, int index)
    {
    }
}
