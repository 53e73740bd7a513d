/// <summary>The story that leads into a new player's first battle.</summary>
public class GameStateTutorial : GameState
{
    private const string Menu = "Velmarch";

    private static GameStateTutorial? instance;

    protected GameStateTutorial()
    {
    }

    public static GameStateTutorial Instance => instance ??= new GameStateTutorial();

    public override void OnEnter(string _param, Action? done)
    {
        // An existing menu is kept, so entering this state again makes no second one.
        if (GUIMgr.Instance.FindMenu(Menu) == null)
            GUIMgr.Instance.CreateMenu(Menu, false);
        // Runs within the same call, whether the menu was just created or already there; a null
        // callback is skipped.
        done?.Invoke();
    }

    public override void OnUpdate()
    {
    }

    public override void OnLeave()
    {
    }

    public override void OnFixedUpdate()
    {
    }
}
