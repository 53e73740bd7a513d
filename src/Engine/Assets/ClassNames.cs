using System.Reflection;

namespace Engine;

/// <summary>Finds the classes that content files name: components and data assets of the engine and the game, no others.</summary>
internal static class ClassNames
{
    private static readonly Dictionary<string, Type> classes = [];
    private static readonly HashSet<Assembly> scanned = [];

    /// <summary>The class of this name, with or without its namespace, that is assignable to the wanted base class.</summary>
    public static Type? Find(string name, Type wanted)
    {
        if (!classes.TryGetValue(name, out Type? found) && ScanNewAssemblies())
            classes.TryGetValue(name, out found);
        return found is not null && found.IsAssignableTo(wanted) ? found : null;
    }

    private static bool ScanNewAssemblies()
    {
        Assembly engine = typeof(ClassNames).Assembly;
        string engineName = engine.GetName().Name!;
        bool any = false;
        foreach (Assembly assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (!scanned.Add(assembly) || assembly != engine && !assembly.GetReferencedAssemblies().Any(used => used.Name == engineName))
                continue;
            any = true;
            foreach (Type type in assembly.GetTypes())
            {
                if (type is { IsAbstract: false, ContainsGenericParameters: false } &&
                    (type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(DataAsset))))
                    Add(type);
            }
        }
        return any;
    }

    private static void Add(Type type)
    {
        classes[type.FullName!] = type;
        if (!classes.TryAdd(type.Name, type) && classes[type.Name] != type)
            Log.Warning($"{type.FullName} shares its name with {classes[type.Name].FullName}: content files must name it in full.");
    }
}
