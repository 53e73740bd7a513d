/*
 * Finds by reflection which callbacks a component class overrides, and caches the answer for each
 * type. Flags are matched to methods by name, so each flag except None must be spelled exactly
 * like a method of Component.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The callbacks that a component class overrides: no others are called.</summary>
[Flags]
internal enum Callbacks
{
    None = 0,
    OnFixedUpdate = 1,
    OnUpdate = 2,
    OnLateUpdate = 4,
    OnPostProcess = 8,
    OnRendered = 16,
    OnVisible = 32,
    OnAnimate = 64,
}

internal static class CallbacksOf
{
    private static readonly ConcurrentDictionary<Type, Callbacks> known = new();

    public static Callbacks Class(Type type) => known.GetOrAdd(type, static type =>
    {
        Callbacks found = Callbacks.None;
        foreach (Callbacks callback in Enum.GetValues<Callbacks>())
        {
            if (callback != Callbacks.None && Overrides(type, callback.ToString()))
                found |= callback;
        }
        // OnInvisible has no flag of its own: overriding either method sets OnVisible.
        if (Overrides(type, nameof(Component.OnInvisible)))
            found |= Callbacks.OnVisible;
        return found;
    });

    /// <summary>
    /// An override inherited from an intermediate base class counts too, since its declaring type
    /// isn't Component either.
    /// </summary>
    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
}
