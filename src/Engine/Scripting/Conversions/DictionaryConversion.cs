namespace Engine;

/// <summary>Dictionaries: passed to scripts as objects; accepted from them as objects or tables.</summary>
internal sealed class DictionaryConversion<TDictionary, TKey, TValue> : Conversion<TDictionary>
    where TDictionary : class where TKey : notnull
{
    private static readonly Conversion<TDictionary> objects = new ObjectConversion<TDictionary>();

    public override bool IsObject => true;

    public override int Score(ScriptStack stack, int index) =>
        stack.Type(index) == LuaType.Table ? Loosely : objects.Score(stack, index);

    public override TDictionary? Read(ScriptStack stack, int index)
    {
        if (stack.Type(index) != LuaType.Table)
            return objects.Read(stack, index);
        index = stack.Absolute(index);
        var entries = new Dictionary<TKey, TValue>();
        stack.PushNil();
        while (stack.Next(index))
        {
            // Reading a number as a string converts it in place, and the traversal needs its key unchanged.
            stack.PushCopy(-2);
            TKey key = Conversion<TKey>.Instance.Read(stack, -1)!;
            stack.Pop();
            entries[key] = Conversion<TValue>.Instance.Read(stack, -1)!;
            stack.Pop();
        }
        return (TDictionary)(object)entries;
    }

    public override void Push(ScriptStack stack, TDictionary? value) => objects.Push(stack, value);
}
