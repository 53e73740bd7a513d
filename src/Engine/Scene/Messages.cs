using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Finds the methods that messages name: public ones, and what a control does when the player uses it. Others aren't for scripts
/// and content files, which may be anybody's. A class is searched once for each name.
/// </summary>
internal static class Messages
{
    private static readonly Dictionary<(Type, string), MethodInfo?> known = [];

    /// <summary>Calls a method by name; one without a parameter ignores the argument.</summary>
    /// <returns>False when the component has no such method.</returns>
    public static bool Call(Component component, string method, object? argument)
    {
        Type type = component.GetType();
        if (!known.TryGetValue((type, method), out MethodInfo? found))
            known[(type, method)] = found = Find(type, method);
        if (found is null)
            return false;
        object?[] arguments = found.GetParameters().Length == 0 ? [] : [argument];
        Guard.Call((found, component, arguments), static call =>
        {
            // A handler may name the method that raises it.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            call.found.Invoke(call.component, BindingFlags.DoNotWrapExceptions, null, call.arguments, null);
        });
        return true;
    }

    private static MethodInfo? Find(Type? type, string name)
    {
        for (; type is not null && type != typeof(Component); type = type.BaseType)
        {
            foreach (MethodInfo method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.Name == name && !method.IsGenericMethod && method.GetParameters().Length <= 1 && IsForAll(method))
                    return method;
            }
        }
        return null;
    }

    private static bool IsForAll(MethodInfo method) =>
        method is { IsPublic: true, IsSpecialName: false } && !method.IsDefined(typeof(NotForScriptsAttribute))
        || method.IsVirtual && method.GetBaseDefinition().DeclaringType == typeof(Control);
}
