/*
 * Picks a conversion at run time: Read goes by the Lua type of the value, Push by the class of the
 * object. A table is compared with the shapes, first by field count and then by names, and becomes
 * a ScriptTable if none fits.
 */
namespace Engine;

/// <summary>Where C# declares no type: numbers are doubles, and a table with just the fields of a vector or colour is one.</summary>
internal sealed class AnyConversion : Conversion<object>
{
    /// <summary>
    /// The fields x, y, z and w give a Vector4, not a Quaternion. For rgb the conversion of Color
    /// supplies an alpha of 1.
    /// </summary>
    private static readonly (string Fields, Conversion Conversion)[] shapes =
    [
        ("xy", Conversion<Vector2>.Instance),
        ("xyz", Conversion<Vector3>.Instance),
        ("xyzw", Conversion<Vector4>.Instance),
        ("rgb", Conversion<Color>.Instance),
        ("rgba", Conversion<Color>.Instance),
    ];

    public override int Score(ScriptStack stack, int index) => Barely;

    public override object? Read(ScriptStack stack, int index) => stack.Type(index) switch
    {
        LuaType.None or LuaType.Nil => null,
        LuaType.Boolean => stack.Boolean(index),
        LuaType.Number => stack.Number(index),
        LuaType.String => stack.String(index),
        LuaType.UserData => stack.Object(index),
        LuaType.Function => Conversion<ScriptFunction>.Instance.Read(stack, index),
        LuaType.Table => ReadTable(stack, stack.Absolute(index)),
        _ => throw stack.Wrong(index, "a value that C# knows"),
    };

    public override void Push(ScriptStack stack, object? value)
    {
        // A plain object must not go to Conversions.Of, which would return this conversion again
        // and recurse without end.
        if (value is null)
            stack.PushNil();
        else if (value.GetType() == typeof(object))
            stack.State.Push(value);
        else
            Conversions.Of(value.GetType()).PushObject(stack, value);
    }

    /// <summary>
    /// The index must be absolute, since the helpers push values on top.
    /// </summary>
    private static object? ReadTable(ScriptStack stack, int index)
    {
        int fields = CountFields(stack, index);
        foreach ((string names, Conversion conversion) in shapes)
        {
            // The count must match too: {x = 1, y = 2, name = "a"} has three fields but no z, so
            // it stays a table.
            if (names.Length == fields && HasFields(stack, index, names))
                return conversion.ReadObject(stack, index);
        }
        return Conversion<ScriptTable>.Instance.Read(stack, index);
    }

    /// <summary>The number of fields, as far as it matters: a vector has at most four.</summary>
    private static int CountFields(ScriptStack stack, int index)
    {
        int count = 0;
        stack.PushNil();
        while (stack.Next(index))
        {
            // Removes only the value; Next needs the key to go on.
            stack.Pop();
            if (++count > 4)
            {
                // Next removes the last key only at the end of the table, so leaving early must do
                // it here.
                stack.Pop();
                break;
            }
        }
        return count;
    }

    private static bool HasFields(ScriptStack stack, int index, string names)
    {
        foreach (char name in names)
        {
            stack.PushRef(stack.State.FieldName(name));
            stack.Get(index);
            bool isNumber = stack.Type(-1) == LuaType.Number;
            stack.Pop();
            if (!isNumber)
                return false;
        }
        return true;
    }
}
