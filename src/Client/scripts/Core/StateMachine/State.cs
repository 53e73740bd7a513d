/// <summary>Something that the client is in for a while. States are kept and entered again.</summary>
public abstract class State<T>
{
    private StateMachine<T>? stateMachine;

    protected State()
    {
    }

    /// <param name="done">Called, if given, once the state has done its entry work.</param>
    public abstract void OnEnter(string _param, Action? done);

    public abstract void OnUpdate();

    /// <summary>The machine still names this state as the current one, but already has the next one's parameter.</summary>
    public abstract void OnLeave();

    public abstract void OnFixedUpdate();

    /// <summary>The machine that entered this state last.</summary>
    public StateMachine<T>? GetStateMachine() => stateMachine;

    public void SetStateMachine(StateMachine<T> machine) => stateMachine = machine;
}
