using System.Reflection;

namespace Engine;

/// <summary>What serialized fields can hold, and how it is copied.</summary>
internal static class SerializedTypes
{
    private const BindingFlags AllFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Numbers, strings, engine value types, references, records marked as serialized, and lists of all these.</summary>
    public static bool CanHold(Type type) =>
        IsPlain(type) || type.IsAssignableTo(typeof(LiveObject)) || IsRecord(type) || ElementOf(type) is { } element && CanHold(element);

    /// <summary>Whether a copy can simply hold the same value: numbers, strings, assets.</summary>
    public static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Curve) || type.IsAssignableTo(typeof(Asset)) ||
        type.IsValueType && type.GetFields(AllFields).All(static field => IsPlain(field.FieldType));

    public static bool IsRecord(Type type) => type.IsDefined(typeof(SerializedAttribute), inherit: false) && !type.IsAbstract;

    /// <summary>The element type of an array, a list or a dictionary with string keys.</summary>
    public static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetArrayRank() == 1 ? type.GetElementType() : null;
        if (!type.IsGenericType)
            return null;
        Type kind = type.GetGenericTypeDefinition();
        Type[] of = type.GetGenericArguments();
        return kind == typeof(List<>) ? of[0] : kind == typeof(Dictionary<,>) && of[0] == typeof(string) ? of[1] : null;
    }
}
