/// <summary>Notifies the tutorial that the menu around it has opened.</summary>
public class TutorialTrigger : Component
{
    protected override void OnStart()
    {
        if (GUIMgr.Instance.onTutorialTriggered is { } listeners && Owner.GetInParents<LuaBehaviour>() is { } menu)
            listeners(menu.Name);
    }
}
