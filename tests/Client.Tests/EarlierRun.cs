using System.Reflection;

namespace Client.Tests;

/// <summary>
/// The client's single instances live as long as its process. A test begins with none of them, as a new process does.
/// </summary>
public static class EarlierRun
{
    private static readonly FieldInfo[] instances =
    [
        .. typeof(Main).Assembly.GetTypes()
            .Where(static type => !type.ContainsGenericParameters)
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(static field => field.FieldType == field.DeclaringType && field is { IsInitOnly: false, IsLiteral: false }),
    ];

    public static void Forget()
    {
        foreach (FieldInfo instance in instances)
            instance.SetValue(null, null);
        ResourceLibrary.ClearCacheUIPrefab(null);
    }
}
