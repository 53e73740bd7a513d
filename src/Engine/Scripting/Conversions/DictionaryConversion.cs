namespace Engine;

/// <summary>Dictionaries: as objects to scripts, as such or as a table from them.</summary>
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
            // Reading a number as a text changes it in place, and the walk needs its key as it is.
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
