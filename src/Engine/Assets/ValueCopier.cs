/*
 * Builds one copying function for T when the type is first used, and keeps it for all later calls.
 * Plain values come back as they are, references to live objects are exchanged for their copies,
 * and collections go element by element through the copier of their element type. What is left is
 * treated as a record, whose members MemberCopier fills.
 */
using System.Reflection;

namespace Engine;

/// <summary>
/// Deep-copies a value that assignment would share: lists and records are cloned, references into the copied hierarchy are
/// remapped.
/// </summary>
internal static class ValueCopier<T>
{
    private static readonly Func<T, T> copy = Make();

    public static T Copy(T value) => value is null ? value : copy(value);

    private static Func<T, T> Make()
    {
        Type type = typeof(T);
        if (SerializedTypes.IsPlain(type))
            return static value => value;
        // Without a fitting CopiedTo the reference stays, so it goes on pointing at an object that
        // was not copied.
        if (type.IsAssignableTo(typeof(LiveObject)))
            return static value => ((LiveObject)(object)value!).CopiedTo is T copy ? copy : value;
        if (SerializedTypes.ElementOf(type) is not { } element)
            return Record;
        if (type.IsArray && SerializedTypes.IsPlain(element))
            return static value => (T)((Array)(object)value!).Clone();
        // Reflection finds the method by name alone, so these three names must not be overloaded.
        string how = type.IsArray ? nameof(Items) : type.GetGenericTypeDefinition() == typeof(List<>) ? nameof(List) : nameof(Named);
        return typeof(ValueCopier<T>).GetMethod(how, BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(element).CreateDelegate<Func<T, T>>();
    }

    private static T Record(T value)
    {
        // The value's own type counts, not T, so a derived record stays derived. It needs a
        // constructor without parameters.
        object copy = Activator.CreateInstance(value!.GetType(), nonPublic: true)!;
        MemberCopier.Copy(value, copy);
        return (T)copy;
    }

    private static E[] Items<E>(E[] values) => Array.ConvertAll(values, ValueCopier<E>.Copy);

    private static List<E> List<E>(List<E> values) => values.ConvertAll(ValueCopier<E>.Copy);

    private static Dictionary<string, E> Named<E>(Dictionary<string, E> values) =>
        values.ToDictionary(static entry => entry.Key, static entry => ValueCopier<E>.Copy(entry.Value), values.Comparer);
}
