/*
 * Checks the order in which a StateMachine calls its states, and what it remembers for going back.
 * Two Room states write each call into one shared list of steps, which the tests compare with the
 * expected sequence. The list also shows the parameter a state was entered with and which state
 * was current while one was leaving.
 */
namespace Client.Tests;

public class StateMachineTests
{
    private readonly List<string> steps = [];
    private readonly Room hall, garden;

    /// <summary>
    /// The rooms are made here because a field initialiser can't refer to another instance field,
    /// and both need the same list.
    /// </summary>
    public StateMachineTests()
    {
        hall = new Room("hall", steps);
        garden = new Room("garden", steps);
    }

    [Fact]
    public void TheOldStateLeavesBeforeTheNewOneIsEntered()
    {
        var machine = new StateMachine<Room>(hall);
        machine.ChangeState(garden, "sun", () => steps.Add("done"));
        machine.UpdateState();
        machine.FixedUpdateState();
        Assert.Equal(["enter hall ()", "leave hall (hall)", "enter garden (sun)", "done", "update garden", "step garden"], steps);
        Assert.Same(hall, machine.PreviousState);
        Assert.True(machine.IsInState<Room>());
        // The type must match exactly; a base class of the current state doesn't count.
        Assert.False(machine.IsInState<State<Room>>());
    }

    [Fact]
    public void GoingBackTwiceLeadsToTheStart()
    {
        var machine = new StateMachine<Room>(hall);
        // Nothing has been left yet, so this call has no earlier state to return to and must
        // simply do no harm.
        machine.GoBack();
        machine.ChangeState(garden, "sun", null);
        machine.GoBack();
        steps.Clear();
        // The step before led from garden to hall, so this one leads to garden again, with the
        // "sun" it was first entered with.
        machine.GoBack();
        Assert.Equal(["leave hall (hall)", "enter garden (sun)"], steps);
        machine.OnDestory();
        machine.UpdateState();
        machine.GoBack();
        Assert.Null(machine.CurrentState);
        // The last entry is still the leaving, so neither the update nor the step back reached a
        // state after the end.
        Assert.Equal("leave garden (garden)", steps[^1]);
    }

    private sealed class Room(string name, List<string> steps) : State<Room>
    {
        public override void OnEnter(string _param, Action? done)
        {
            steps.Add($"enter {name} ({_param})");
            done?.Invoke();
        }

        public override void OnUpdate() => steps.Add("update " + name);

        public override void OnLeave() => steps.Add($"leave {name} ({((Room)GetStateMachine()!.CurrentState!).Name})");

        public override void OnFixedUpdate() => steps.Add("step " + name);

        private string Name => name;
    }
}
