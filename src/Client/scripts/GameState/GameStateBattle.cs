/// <summary>A battle that the player fights. It can't be shown yet.</summary>
public class GameStateBattle : GameState
{
    private static GameStateBattle? instance;

    protected GameStateBattle()
    {
    }

    public static GameStateBattle Instance => instance ??= new GameStateBattle();

    public override void OnEnter(string _param, Action? done) => Log.Error("Battles can't be shown yet.");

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
