namespace Qorlith;

public class WorldHUDMgr : Component
{
    public void InitializeHUD(int kind, int index)
    {
    }

    public void RefreshHUD(int kind, int index)
    {
    }

    public void Show()
    {
    }

    public void Hide()
    {
    }

    public void ParallelToScreen()
    {
    }
}
