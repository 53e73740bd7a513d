namespace Engine;

/// <summary>
/// The components that receive one callback, in the order in which they were enabled. Removal during iteration is safe;
/// components added during it wait for the next pass.
/// </summary>
internal sealed class CallbackList(CallbackList.SlotOf slotOf, Action<Component> call)
{
    private readonly List<Component?> members = [];
    private int gaps;

    public delegate ref int SlotOf(Component component);

    public void Add(Component component)
    {
        members.Add(component);
        slotOf(component) = members.Count;
    }

    public void Remove(Component component)
    {
        ref int index = ref slotOf(component);
        if (index == 0)
            return;
        members[index - 1] = null;
        index = 0;
        gaps++;
    }

    public void CallAll()
    {
        if (gaps > 0)
            CloseGaps();
        for (int i = 0, count = members.Count; i < count; i++)
        {
            if (members[i] is { IsStarted: true } component)
                Guard.Call(component, call);
        }
    }

    private void CloseGaps()
    {
        int kept = 0;
        for (int i = 0; i < members.Count; i++)
        {
            if (members[i] is not { } component)
                continue;
            members[kept++] = component;
            slotOf(component) = kept;
        }
        members.RemoveRange(kept, members.Count - kept);
        gaps = 0;
    }
}
