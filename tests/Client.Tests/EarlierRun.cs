using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;

namespace Client.Tests;

/// <summary>
/// The client's statics live as long as its process, and a test begins as a new process does. So their initial values are
/// recorded before the first test, with all that they refer to, and put back in place. No class has to register anything.
/// </summary>
public static class EarlierRun
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly client = typeof(Main).Assembly;
    private static readonly Assembly battleLibrary = typeof(OrvRoot).Assembly;
    private static readonly List<Action> restores = [];
    private static readonly HashSet<object> recorded = new(ReferenceEqualityComparer.Instance);

    /// <summary>Gives every static of the client and the battle library its initial value again.</summary>
    public static void Forget()
    {
        foreach (Action restore in restores)
            restore();
    }

    /// <summary>The classes whose statics are reset. A generic one is found through the classes that derive from it.</summary>
    internal static IEnumerable<Type> Classes() =>
        new[] { client, battleLibrary, typeof(EarlierRun).Assembly }
            .SelectMany(static assembly => assembly.GetTypes())
            .SelectMany(WithBaseClasses)
            .Where(static type => (type.Assembly == client || type.Assembly == battleLibrary) && !type.ContainsGenericParameters)
            .Distinct();

    internal static IEnumerable<FieldInfo> Statics(Type type) =>
        type.FullName!.Contains('<') ? [] : type.GetFields(Declared | BindingFlags.Static).Where(IsState);

    [ModuleInitializer]
    internal static void RecordInitialValues()
    {
        // All initializers come first: one may add to another class's collection.
        foreach (Type type in Classes())
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        foreach (FieldInfo field in Classes().SelectMany(Statics))
            RecordField(field, null);
    }

    /// <summary>What is read-only in the battle library is a constant table, or a pool that its threads share.</summary>
    private static bool IsState(FieldInfo field) =>
        !field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute)) && !(field.IsInitOnly && field.Module.Assembly != client);

    private static IEnumerable<Type> WithBaseClasses(Type type)
    {
        for (Type? next = type; next is not null; next = next.BaseType)
            yield return next;
    }

    private static void RecordField(FieldInfo field, object? owner)
    {
        object? value = field.GetValue(owner);
        if (!(field.IsStatic && field.IsInitOnly))
            restores.Add(() => field.SetValue(owner, value));
        RecordContents(value);
    }

    private static void RecordContents(object? value)
    {
        if (value is null || !HoldsState(value.GetType()) || !recorded.Add(value))
            return;
        if (value is Array array)
        {
            var initial = (Array)array.Clone();
            restores.Add(() => Array.Copy(initial, array, array.Length));
            foreach (object? item in array)
                RecordContents(item);
            return;
        }
        foreach (FieldInfo field in WithBaseClasses(value.GetType()).SelectMany(static type => type.GetFields(Declared | BindingFlags.Instance)))
        {
            // A struct is restored whole with the field that holds it; only what it refers to needs more.
            if (value is ValueType)
                RecordContents(field.GetValue(value));
            else
                RecordField(field, value);
        }
    }

    /// <summary>Our own objects and collections. The framework's other objects, such as locks and encodings, are left alone.</summary>
    private static bool HoldsState(Type type) =>
        !type.IsEnum && !type.IsAssignableTo(typeof(Delegate)) &&
        (type.IsArray || type == typeof(StringBuilder) || type.Namespace == typeof(List<>).Namespace ||
         type.Assembly == client || type.Assembly == battleLibrary || type.Assembly == typeof(ProtoMsg.Position).Assembly);
}
