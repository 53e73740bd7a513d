/// <summary>Is in one state at a time and remembers the one before.</summary>
public class StateMachine<T>
{
    private State<T>? currentState, previousState;
    private string currStateParam = "", prevStateParam = "";

    public StateMachine(State<T> initialState) => ChangeState(initialState, "", null);

    public State<T>? CurrentState => currentState;
    public State<T>? PreviousState => previousState;

    public void UpdateState() => currentState?.OnUpdate();

    public void FixedUpdateState() => currentState?.OnFixedUpdate();

    public void ChangeState(State<T> newState, string _param, Action? done)
    {
        previousState = currentState;
        prevStateParam = currStateParam;
        currStateParam = _param;
        currentState?.OnLeave();
        currentState = newState;
        newState.SetStateMachine(this);
        newState.OnEnter(currStateParam, done);
    }

    /// <summary>Back to the state before; once more, and the client is where it was.</summary>
    public void GoBack()
    {
        if (previousState is not null)
            ChangeState(previousState, prevStateParam, null);
    }

    /// <summary>Whether the current state is of just this class.</summary>
    public bool IsInState<S>() => currentState?.GetType() == typeof(S);

    public void OnDestory()
    {
        currentState?.OnLeave();
        previousState = null;
        currentState = null;
    }
}
