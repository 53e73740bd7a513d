using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>Parses the engine's value types in content files: mostly arrays of numbers.</summary>
internal static class ValueLiterals
{
    private static readonly Dictionary<Type, Func<float[], object?>> fromNumbers = new()
    {
        [typeof(Vector2)] = static n => n.Length == 2 ? new Vector2(n[0], n[1]) : null,
        [typeof(Vector3)] = static n => n.Length == 3 ? new Vector3(n[0], n[1], n[2]) : n.Length == 1 ? new Vector3(n[0], n[0], n[0]) : null,
        [typeof(Vector4)] = static n => n.Length == 4 ? new Vector4(n[0], n[1], n[2], n[3]) : null,
        [typeof(Color)] = static n => n.Length is 3 or 4 ? new Color(n[0], n[1], n[2], n.Length == 4 ? n[3] : 1) : null,
        [typeof(Rect)] = static n => n.Length == 4 ? new Rect(n[0], n[1], n[2], n[3]) : null,
        // People write Euler angles in degrees; tools write the quaternion's four numbers.
        [typeof(Quaternion)] = static n => n.Length == 3 ? Quaternion.FromEuler(new(n[0], n[1], n[2])) : n.Length == 4 ? new Quaternion(n[0], n[1], n[2], n[3]) : null,
        // The centre, then the half extents.
        [typeof(BoundingBox)] = static n => n.Length == 6 ? new BoundingBox(new(n[0], n[1], n[2]), new(n[3], n[4], n[5])) : null,
    };

    /// <summary>Null when the type is not one of these.</summary>
    public static object? Read(JsonElement json, Type type)
    {
        if (type.IsPrimitive || type == typeof(string))
            return Plain(json, type);
        // Grids can be long.
        if (type == typeof(int[]))
            return json.EnumerateArray().Select(static number => number.GetInt32()).ToArray();
        if (type == typeof(float[]))
            return Numbers(json);
        if (type == typeof(Color) && json.ValueKind == JsonValueKind.String)
            return Color.TryParse(json.GetString(), out Color color) ? color : throw new FormatException();
        if (type == typeof(Curve))
            return new Curve([.. json.EnumerateArray().Select(Key)]);
        if (!fromNumbers.TryGetValue(type, out Func<float[], object?>? make))
            return null;
        return make(json.ValueKind == JsonValueKind.Number ? [json.GetSingle()] : Numbers(json)) ?? throw new FormatException();
    }

    // Not with the framework's serialiser: it needs a tenth of a second to get ready.
    private static object? Plain(JsonElement json, Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.String => json.GetString(),
        TypeCode.Boolean => json.GetBoolean(),
        TypeCode.Int32 => json.GetInt32(),
        TypeCode.Single => json.GetSingle(),
        TypeCode.Double => json.GetDouble(),
        TypeCode.Int64 => json.GetInt64(),
        TypeCode.UInt64 => json.GetUInt64(),
        _ => Convert.ChangeType(json.GetInt64(), type, CultureInfo.InvariantCulture),
    };

    /// <summary>Time and value, then the in and out tangents unless they are flat.</summary>
    private static CurveKey Key(JsonElement json)
    {
        float[] n = Numbers(json);
        return n.Length switch
        {
            2 => new(n[0], n[1]),
            4 => new(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException(),
        };
    }

    private static float[] Numbers(JsonElement json) => [.. json.EnumerateArray().Select(static number => number.GetSingle())];
}
