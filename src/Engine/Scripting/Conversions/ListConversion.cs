/*
 * Converts tables item by item through the conversion of TItem, and leaves everything else,
 * including Push, to an ObjectConversion.
 */
namespace Engine;

/// <summary>
/// Arrays and lists. They go to scripts as objects with members, and come back as such or as a table, whose items are
/// copied.
/// </summary>
internal sealed class ListConversion<TList, TItem> : Conversion<TList> where TList : class
{
    /// <summary>
    /// Created directly, because asking Conversions for TList would lead back to this class.
    /// </summary>
    private static readonly Conversion<TList> objects = new ObjectConversion<TList>();

    public override bool IsObject => true;

    public override int Score(ScriptStack stack, int index)
    {
        if (stack.Type(index) != LuaType.Table)
            return objects.Score(stack, index);
        if (LuaJit.Length(stack.Lua, index) == 0)
            return Loosely;
        // The first item stands for the rest, so Read can still throw on a later one. {1, 2}
        // scores 6 for a List of int, capped from 9, and 1 for a List of string.
        stack.Get(index, 1);
        int fit = Conversion<TItem>.Instance.Score(stack, stack.Top);
        stack.Pop();
        return Math.Min(fit, Well);
    }

    public override TList? Read(ScriptStack stack, int index)
    {
        if (stack.Type(index) != LuaType.Table)
            return objects.Read(stack, index);
        // Each item is pushed on top, which would shift what a negative index points to.
        index = stack.Absolute(index);
        int count = (int)LuaJit.Length(stack.Lua, index);
        var items = new List<TItem>(count);
        for (int i = 1; i <= count; i++)
        {
            stack.Get(index, i);
            items.Add(Conversion<TItem>.Instance.Read(stack, -1)!);
            stack.Pop();
        }
        return (TList)(typeof(TList).IsArray ? items.ToArray() : (object)items);
    }

    public override void Push(ScriptStack stack, TList? value) => objects.Push(stack, value);
}
