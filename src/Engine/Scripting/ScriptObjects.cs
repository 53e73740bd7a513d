namespace Engine;

/// <summary>
/// C# objects as script values. The same object is always the same value, and is kept alive for as long as scripts hold that
/// value. There are no finalisers, since an error in one reaches whatever code triggers the collector: a weak table shows which
/// values were collected, and a few slots are swept whenever objects are pushed or the collector steps.
/// </summary>
internal sealed unsafe class ScriptObjects
{
    private const int DisposedSlot = -1;
    private const int SlotsPerNewObject = 2;

    private readonly ScriptStack stack;
    private readonly Dictionary<object, int> slots = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<int> free = new();
    private readonly Action<LiveObject> onDisposed;
    private readonly int values;
    private object?[] objects = new object?[64];
    private int used;
    private int hand;

    public ScriptObjects(ScriptStack stack)
    {
        this.stack = stack;
        onDisposed = End;
        stack.PushNewWeakTable("v");
        values = stack.Ref();
    }

    /// <summary>How many objects scripts hold, including recently dropped ones.</summary>
    public int Count => used - free.Count;

    public object? this[int index] => index == DisposedSlot ? null : objects[index];

    /// <summary>Pushes an object. The metatable of a new one comes from <paramref name="classes"/>.</summary>
    public void Push(object obj, ScriptClasses classes)
    {
        if (obj is LiveObject { IsDisposed: true })
        {
            stack.PushNil();
            return;
        }
        stack.PushRef(values);
        // A boxed value is a copy, so it has no identity.
        bool hasIdentity = obj is not ValueType;
        if (hasIdentity && slots.TryGetValue(obj, out int index))
        {
            stack.Get(-1, index);
            if (!stack.IsNil(-1))
            {
                LuaJit.Remove(stack.Lua, -2);
                return;
            }
            stack.Pop();
        }
        else
        {
            index = TakeSlot(obj);
            if (hasIdentity)
                slots.Add(obj, index);
        }
        *LuaJit.PushNewUserData(stack.Lua, sizeof(int)) = index;
        classes.PushMetatable(obj.GetType());
        LuaJit.SetMetatable(stack.Lua, -2);
        stack.PushCopy(-1);
        stack.Set(-3, index);
        LuaJit.Remove(stack.Lua, -2);
    }

    /// <summary>Checks a number of slots, and releases the objects that scripts have dropped.</summary>
    public void Sweep(int count)
    {
        if (used == 0)
            return;
        stack.PushRef(values);
        for (count = Math.Min(count, used); count > 0; count--)
        {
            hand = (hand + 1) % used;
            if (objects[hand] is not { } obj)
                continue;
            stack.Get(-1, hand);
            if (stack.IsNil(-1))
                Forget(obj, hand);
            stack.Pop();
        }
        stack.Pop();
    }

    public void Clear()
    {
        foreach (object? obj in objects)
        {
            if (obj is LiveObject live)
                live.Disposed -= onDisposed;
        }
        objects = [];
        slots.Clear();
    }

    private int TakeSlot(object obj)
    {
        Sweep(SlotsPerNewObject);
        if (!free.TryPop(out int index))
        {
            index = used++;
            if (index == objects.Length)
                Array.Resize(ref objects, index * 2);
        }
        objects[index] = obj;
        if (obj is LiveObject live)
            live.Disposed += onDisposed;
        return index;
    }

    private void Forget(object obj, int index)
    {
        if (obj is LiveObject live)
            live.Disposed -= onDisposed;
        slots.Remove(obj);
        objects[index] = null;
        free.Push(index);
    }

    /// <summary>
    /// From now on scripts read nil from it. This also releases what the object holds, often script functions that reference the
    /// object back: neither garbage collector can free such a cycle.
    /// </summary>
    private void End(LiveObject obj)
    {
        int index = slots[obj];
        stack.PushRef(values);
        stack.Get(-1, index);
        if (LuaJit.ToUserData(stack.Lua, -1) is var value && value != null)
        {
            *value = DisposedSlot;
            stack.State.Classes.PushMetatableOfDisposed();
            LuaJit.SetMetatable(stack.Lua, -2);
        }
        stack.Pop();
        stack.PushNil();
        stack.Set(-2, index);
        stack.Pop();
        Forget(obj, index);
    }
}
