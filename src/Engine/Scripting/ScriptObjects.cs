using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// C# objects as scripts see them. The same object is always the same value there, and is held for as long as scripts
/// hold that value. There are no finalisers, since an error in one reaches whoever runs the collector: a weak table
/// tells which values are gone, and a few places are looked at whenever objects come or the collector makes a step.
/// </summary>
internal sealed unsafe class ScriptObjects
{
    private const int Ended = -1;
    private const int PlacesPerNewObject = 2;

    private readonly ScriptStack stack;
    private readonly Dictionary<object, int> places = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<int> free = new();
    private readonly Action<LiveObject> whenEnded;
    private readonly int values;
    private object?[] objects = new object?[64];
    private int used;
    private int hand;

    public ScriptObjects(ScriptStack stack)
    {
        this.stack = stack;
        whenEnded = End;
        stack.PushNewWeakTable("v");
        values = stack.Keep();
    }

    /// <summary>How many objects scripts hold, with those that they have dropped lately.</summary>
    public int Count => used - free.Count;

    public object? this[int place] => place == Ended ? null : objects[place];

    /// <summary>Pushes an object. The metatable of a new one comes from <paramref name="classes"/>.</summary>
    public void Push(object thing, ScriptClasses classes)
    {
        if (thing is LiveObject { IsEnded: true })
        {
            stack.PushNil();
            return;
        }
        stack.PushKept(values);
        // A boxed value is a copy: it is nobody else's.
        bool hasIdentity = thing is not ValueType;
        if (hasIdentity && places.TryGetValue(thing, out int place))
        {
            stack.Get(-1, place);
            if (!stack.IsNil(-1))
            {
                LuaJit.Remove(stack.Lua, -2);
                return;
            }
            stack.Pop();
        }
        else
        {
            place = TakePlace(thing);
            if (hasIdentity)
                places.Add(thing, place);
        }
        *LuaJit.PushNewUserData(stack.Lua, sizeof(int)) = place;
        classes.PushMetatable(thing.GetType());
        LuaJit.SetMetatable(stack.Lua, -2);
        stack.PushCopy(-1);
        stack.Set(-3, place);
        LuaJit.Remove(stack.Lua, -2);
    }

    /// <summary>Looks at so many places, and forgets the objects that scripts have dropped.</summary>
    public void Sweep(int count)
    {
        if (used == 0)
            return;
        stack.PushKept(values);
        for (count = Math.Min(count, used); count > 0; count--)
        {
            hand = (hand + 1) % used;
            if (objects[hand] is not { } thing)
                continue;
            stack.Get(-1, hand);
            if (stack.IsNil(-1))
                Forget(thing, hand);
            stack.Pop();
        }
        stack.Pop();
    }

    public void Clear()
    {
        foreach (object? thing in objects)
        {
            if (thing is LiveObject live)
                live.Ended -= whenEnded;
        }
        objects = [];
        places.Clear();
    }

    private int TakePlace(object thing)
    {
        Sweep(PlacesPerNewObject);
        if (!free.TryPop(out int place))
        {
            place = used++;
            if (place == objects.Length)
                Array.Resize(ref objects, place * 2);
        }
        objects[place] = thing;
        if (thing is LiveObject live)
            live.Ended += whenEnded;
        return place;
    }

    private void Forget(object thing, int place)
    {
        if (thing is LiveObject live)
            live.Ended -= whenEnded;
        places.Remove(thing);
        objects[place] = null;
        free.Push(place);
    }

    /// <summary>
    /// From now on scripts read nil from it. This also lets go of what the object holds, often functions of scripts that
    /// hold the object in turn: neither collector sees through such a ring.
    /// </summary>
    private void End(LiveObject thing)
    {
        int place = places[thing];
        stack.PushKept(values);
        stack.Get(-1, place);
        if (LuaJit.ToUserData(stack.Lua, -1) is var value && value != null)
        {
            *value = Ended;
            stack.State.Classes.PushMetatableOfEnded();
            LuaJit.SetMetatable(stack.Lua, -2);
        }
        stack.Pop();
        stack.PushNil();
        stack.Set(-2, place);
        stack.Pop();
        Forget(thing, place);
    }
}
