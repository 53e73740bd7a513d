/// <summary>Opens a menu for the time of the step. The row says "MENU,ID", and the menu gets all of that.</summary>
public class GuideUpdateOpenUI(GuideStepBase step) : GuideUpdate(step)
{
    /// <summary>Null unless this step has opened it.</summary>
    private LuaBehaviour? unlock;

    private string uiName => Subject.Split(',')[0];

    public override void Init()
    {
        if (uiName is "" or "NA" || GUIMgr.Instance.FindMenu(uiName) != null)
            return;
        unlock = GUIMgr.Instance.CreateMenu(uiName, false);
        unlock?.CallFunc("SetUnlockId", Subject, null);
    }

    public override void Finish()
    {
        if (unlock != null)
            GUIMgr.Instance.CloseMenu(uiName);
        unlock = null;
    }
}
