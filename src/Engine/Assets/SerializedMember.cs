/*
 * Finds by reflection which members of a type are serialized and caches them per type. Of walks
 * the class chain and lets Make judge each declared member. MemberCopier compiles its copying code
 * from the same map.
 */
using System.Reflection;

namespace Engine;

/// <summary>A field or property that templates fill and instantiation copies.</summary>
internal sealed class SerializedMember
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, Dictionary<string, SerializedMember>> known = [];

    private readonly Action<object, object?> set;

    private SerializedMember(MemberInfo member, Type type, Action<object, object?> set)
    {
        Member = member;
        Type = type;
        this.set = set;
    }

    public MemberInfo Member { get; }

    public Type Type { get; }

    /// <summary>The members of a class and its bases by name, ignoring case.</summary>
    public static IReadOnlyDictionary<string, SerializedMember> Of(Type type)
    {
        if (known.TryGetValue(type, out Dictionary<string, SerializedMember>? members))
            return members;
        members = new(StringComparer.OrdinalIgnoreCase);
        // Goes from the class up to its bases, so TryAdd lets the most derived member win when
        // names differ at most by case. Asking each level for its own members also finds the
        // private ones of bases, which a derived type doesn't report.
        for (Type? at = type; at is not null && at != typeof(object); at = at.BaseType)
        {
            foreach (MemberInfo member in at.GetMembers(Declared))
            {
                if (Make(member) is { } serialized)
                    members.TryAdd(member.Name, serialized);
            }
        }
        return known[type] = members;
    }

    public void Set(object target, object? value) => set(target, value);

    private static SerializedMember? Make(MemberInfo member)
    {
        // A nested record type has the attribute too.
        bool isMarked = member is not System.Type && member.IsDefined(typeof(SerializedAttribute));
        // A writable public field needs no mark, but a property does.
        SerializedMember? serialized = member switch
        {
            FieldInfo { IsInitOnly: false } field when isMarked || field.IsPublic => new(field, field.FieldType, field.SetValue),
            PropertyInfo { CanRead: true, CanWrite: true } property when isMarked => new(property, property.PropertyType, property.SetValue),
            _ => null,
        };
        if (serialized is not null && SerializedTypes.CanHold(serialized.Type))
            return serialized;
        // Only a marked member fails loudly; an unmarked public field of an unsupported type is
        // just left out. The throw comes before the map is cached, so the next call for the type
        // throws again.
        if (isMarked)
            throw new InvalidOperationException($"{member.DeclaringType}.{member.Name} can't be serialized: it is read-only, or its type isn't supported.");
        return null;
    }
}
