/// <summary>What the player is doing: signing in, at home, in a battle. Each state is a single instance.</summary>
public abstract class GameState : State<GameState>
{
    protected GameState()
    {
    }
}
