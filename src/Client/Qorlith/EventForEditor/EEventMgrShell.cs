namespace Qorlith;

/// <summary>The events of a level that is being edited, in their order.</summary>
public class EEventMgrShell : Component
{
    public List<EBaseShell> events = [];

    /// <exception cref="InvalidCastException">A shell's data holds no node.</exception>
    public OrvENode?[] toNodes() =>
        [.. events.Select(static shell => (shell.Data as IDataGet ?? throw new InvalidCastException($"{shell.Name} has no event data.")).GetData())];
}
