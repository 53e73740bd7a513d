/// <summary>Nothing at all: scripts pass through it between two other states.</summary>
public class GameStateNull : GameState
{
    private static GameStateNull? instance;

    protected GameStateNull()
    {
    }

    public static GameStateNull Instance => instance ??= new GameStateNull();

    public override void OnEnter(string _param, Action? done) => done?.Invoke();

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
