/*
 * Maps each C# type to the object that marshals it. Common types are listed in a table; for others
 * Make picks a generic conversion by the form of the type, and the result is kept. The Instance
 * field of the generic Conversion asks Of once and holds the answer, so AddNumber must run before
 * Instance is first used for that type.
 */
using System.Collections.Concurrent;

namespace Engine;

/// <summary>The conversion of each type, created on first use.</summary>
internal static class Conversions
{
    /// <summary>
    /// The two numbers are the scores for whole numbers and for fractions. For 3 the order is int
    /// 9, long 8, double 7, float 6, uint 5; for 2.5 it is double 9, float 8, int 4. Going through
    /// long turns -1 into the uint 4294967295, and 3000000000 into the int -1294967296. The ulong
    /// entry casts positive numbers directly, since those from 2^63 up do not fit a long.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Conversion> known = new()
    {
        // Fractions are truncated towards zero, and integers wrap around where they are too large, so that a script can pass
        // flags signed or not. Among overloads signed ones are preferred.
        [typeof(int)] = new NumberConversion<int>(9, 4, static number => (int)(long)number, static number => number),
        [typeof(long)] = new NumberConversion<long>(8, 3, static number => (long)number, static number => number),
        [typeof(short)] = new NumberConversion<short>(8, 3, static number => (short)(long)number, static number => number),
        [typeof(sbyte)] = new NumberConversion<sbyte>(8, 3, static number => (sbyte)(long)number, static number => number),
        [typeof(uint)] = new NumberConversion<uint>(5, 2, static number => (uint)(long)number, static number => number),
        [typeof(ulong)] = new NumberConversion<ulong>(
            5, 2, static number => number < 0 ? (ulong)(long)number : (ulong)number, static number => number),
        [typeof(ushort)] = new NumberConversion<ushort>(5, 2, static number => (ushort)(long)number, static number => number),
        [typeof(byte)] = new NumberConversion<byte>(5, 2, static number => (byte)(long)number, static number => number),
        [typeof(double)] = new NumberConversion<double>(7, 9, static number => number, static number => number),
        [typeof(float)] = new NumberConversion<float>(6, 8, static number => (float)number, static number => number),
        [typeof(bool)] = new BooleanConversion(),
        [typeof(string)] = new StringConversion(),
        [typeof(byte[])] = new BytesConversion(),
        [typeof(object)] = new AnyConversion(),
        [typeof(Type)] = new TypeConversion(),
        [typeof(Vector2)] = new FloatsConversion<Vector2>("xy"),
        [typeof(Vector3)] = new FloatsConversion<Vector3>("xyz"),
        [typeof(Vector4)] = new FloatsConversion<Vector4>("xyzw"),
        [typeof(Quaternion)] = new FloatsConversion<Quaternion>("xyzw"),
        [typeof(Color)] = new FloatsConversion<Color>("rgba"),
        [typeof(ScriptFunction)] =
            new ReferenceConversion<ScriptFunction>(LuaType.Function, static (state, kept) => new(state, kept)),
        [typeof(ScriptTable)] =
            new ReferenceConversion<ScriptTable>(LuaType.Table, static (state, kept) => new(state, kept)),
    };

    public static Conversion Of(Type type) => known.GetOrAdd(type, Make);

    /// <summary>Makes scripts treat a type as a number.</summary>
    public static void AddNumber<T>(Func<double, T> read, Func<T, double> write) where T : struct =>
        known[typeof(T)] = new NumberConversion<T>(6, 7, read, write);

    /// <summary>
    /// The order matters: the first form that fits wins, and ObjectConversion takes what is left.
    /// </summary>
    private static Conversion Make(Type type)
    {
        if (type.IsEnum)
            return New(typeof(EnumConversion<,>), type, type.GetEnumUnderlyingType());
        if (Nullable.GetUnderlyingType(type) is { } some)
            return New(typeof(NullableConversion<>), some);
        // Delegate and MulticastDelegate themselves have no Invoke to build a shape from, so they
        // are handled as objects.
        if (type.IsAssignableTo(typeof(Delegate)) && type.GetMethod("Invoke") is not null)
            return New(typeof(CallbackConversion<>), type);
        // Matches only one-dimensional arrays that start at zero; int[,] is handled as an object.
        if (type.IsSZArray)
            return New(typeof(ListConversion<,>), type, type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericArguments() is var parts)
        {
            // This also covers interfaces that List implements, such as IEnumerable or
            // IReadOnlyList of int, because Read can supply a List for them. A HashSet stays an
            // object.
            if (parts.Length == 1 && type.IsAssignableFrom(typeof(List<>).MakeGenericType(parts)))
                return New(typeof(ListConversion<,>), type, parts[0]);
            if (parts.Length == 2 && type.IsAssignableFrom(typeof(Dictionary<,>).MakeGenericType(parts)))
                return New(typeof(DictionaryConversion<,,>), type, parts[0], parts[1]);
        }
        return New(typeof(ObjectConversion<>), type);
    }

    /// <summary>
    /// Needs a public constructor without parameters, and type arguments that meet the constraints
    /// of the conversion.
    /// </summary>
    private static Conversion New(Type conversion, params Type[] types) =>
        (Conversion)Activator.CreateInstance(conversion.MakeGenericType(types))!;
}
