/*
 * Looks up a class's members by name with reflection and turns them into functions that work on a
 * script's stack. Find serves a name from one of two caches, for instance and for static use; on a
 * miss, Make filters what reflection returns and lets the first match decide what to build.
 * Methods become Overloads, fields and properties become wrappers, and events become ScriptEvent
 * objects. Construct bypasses the names and chooses among the constructors.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// The public members of a class as scripts use them. Each is looked up once per process, on first use, and serves all script
/// states.
/// </summary>
internal sealed class ClassMembers
{
    private const BindingFlags AnyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, ClassMembers> known = new();

    private readonly Type type;
    /// <summary>
    /// A null value records that the name was looked up and gives nothing, so reflection isn't
    /// asked again.
    /// </summary>
    private readonly Dictionary<string, Member?> ofObject = [];
    private readonly Dictionary<string, Member?> ofClass = [];
    /// <summary>
    /// Null for a class without an indexer; otherwise the names that count as members and not as
    /// keys.
    /// </summary>
    private readonly HashSet<string>? indexedNames;
    private Overloads? constructors;

    private ClassMembers(Type type)
    {
        this.type = type;
        // The accessor names are added by hand because an array has none; Make translates them for
        // it.
        if (type.IsArray || type.GetMethod("get_Item") is not null)
            indexedNames = [.. type.GetMembers().Select(member => member.Name), "get_Item", "set_Item"];
    }

    /// <summary>For collections, the member that counts their items. Names that aren't members are then keys.</summary>
    public string? LengthName => indexedNames is null ? null : type.IsArray ? "Length" : "Count";

    public static ClassMembers Of(Type type) => known.GetOrAdd(type, static type => new(type));

    /// <summary>Adds an extension method to the class's instances.</summary>
    public void Add(string name, Member method) => ofObject[name] = method;

    /// <summary>An instance or static member.</summary>
    public Member? Find(string name, bool isStatic)
    {
        // Keys return before the cache is touched; otherwise each different key that a script uses
        // would leave an entry behind.
        if (indexedNames?.Contains(name) == false)
            return null;
        Dictionary<string, Member?> members = isStatic ? ofClass : ofObject;
        // FindStatic may come back into Find, but that call fills ofObject while this one adds to
        // ofClass, so the name isn't added twice.
        if (!members.TryGetValue(name, out Member? member))
            members.Add(name, member = isStatic ? FindStatic(name) : Make(name, BindingFlags.Instance));
        return member;
    }

    /// <summary>Constructs an object from the arguments on the stack, which begin at index 2.</summary>
    public int Construct(ScriptStack stack)
    {
        if (type.IsAssignableTo(typeof(Delegate)))
        {
            // A delegate's own constructor wants a target and a function address, which scripts
            // can't give, so the value at index 2 is converted instead.
            Conversion callbacks = Conversions.Of(type);
            Conversion<object>.Instance.Push(stack, callbacks.ReadObject(stack, 2));
            return 1;
        }
        // Reflection lists no constructor for a struct that declares none.
        if (constructors is null && type is { IsValueType: true, IsEnum: false } && type.GetConstructors(AnyInstance).Length == 0)
        {
            // The check above counts non-public constructors too: a struct that declares only
            // those doesn't get here but fails in FindConstructors.
            Conversions.Of(type).PushObject(stack, Activator.CreateInstance(type)!);
            return 1;
        }
        constructors ??= new(type.Name, [.. FindConstructors().Select(each => new MethodOverload(each, 2))], 2);
        return constructors.Call(stack);
    }

    private ConstructorInfo[] FindConstructors()
    {
        ConstructorInfo[] found = Array.FindAll(
            type.GetConstructors(), static each => IsUsable(each) && !each.IsDefined(typeof(NotForScriptsAttribute), false));
        // After this exception the constructors field is still null, so the next attempt fails
        // with the same message.
        return found.Length > 0 ? found : throw new ScriptException($"scripts can't construct a {type.Name}");
    }

    /// <summary>Instance members also serve as static functions that take the instance: <c>Vector3.Length(v)</c>.</summary>
    private Member? FindStatic(string name)
    {
        // A true static member wins over an instance member of the same name.
        if (Make(name, BindingFlags.Static) is { } found)
            return found;
        // Instance functions expect their object at index 1, which is where a plain call puts its
        // first argument, so they are reused unchanged. A field or property has no Call and offers
        // its reader instead.
        return Find(name, isStatic: false) is { } own ? new Member(own.Call ?? own.Read) : null;
    }

    private Member? Make(string name, BindingFlags kind)
    {
        // Reflection knows an array's element access as the methods Get and Set.
        if (type.IsArray)
            name = name switch { "get_Item" => "Get", "set_Item" => "Set", _ => name };
        bool isStatic = kind == BindingFlags.Static;
        // FlattenHierarchy adds the public static members of base classes, which reflection
        // otherwise leaves out.
        MemberInfo[] found = type.GetMember(name, BindingFlags.Public | BindingFlags.FlattenHierarchy | kind);
        found = Array.FindAll(found, IsForScripts);
        if (found.Length == 0)
            return null;
        // Arguments of an instance method begin at 2 because its object is at 1.
        if (found[0] is MethodInfo)
            return MakeMethod($"{type.Name}.{name}", found.OfType<MethodInfo>().Where(IsUsable), isStatic ? 1 : 2);
        // Indexers, properties of span or pointer types, and other kinds such as nested types give
        // null, as if the name didn't exist. Constants and readonly fields get no writer.
        return found[0] switch
        {
            PropertyInfo property when property.GetIndexParameters().Length == 0 && !IsFleeting(property.PropertyType) =>
                MakeProperty(property, isStatic),
            FieldInfo field => MakeValue(field, isStatic, canRead: true, canWrite: !field.IsInitOnly && !field.IsLiteral),
            EventInfo change => MakeEvent(change, isStatic),
            _ => null,
        };
    }

    /// <summary>
    /// What classes inherit from the framework was never meant for scripts: Delegate binds any method by its name. They get a
    /// collection's length and what every object has, such as ToString.
    /// </summary>
    private bool IsForScripts(MemberInfo member)
    {
        if (Attribute.IsDefined(member, typeof(NotForScriptsAttribute)))
            return false;
        // Accessors are special names, as operators are: op_Addition goes on to the test below,
        // get_Name is refused, and get_Item passes if its indexer does.
        if (member is MethodInfo { IsSpecialName: true } accessor && !accessor.Name.StartsWith("op_", StringComparison.Ordinal))
            return IsOfItems(accessor);
        // For a class derived from List<int>, Add is refused since the framework declares it, but
        // Count passes as the length. ToString passes whoever overrides it, because its base
        // definition is in object.
        return member.DeclaringType == type || !IsOfFramework(member.DeclaringType!) || member.Name == LengthName ||
            member is MethodInfo { IsVirtual: true } method && method.GetBaseDefinition().DeclaringType == typeof(object);
    }

    /// <summary>Other accessors would give access to members that are hidden or read-only.</summary>
    private bool IsOfItems(MethodInfo accessor) =>
        type.GetDefaultMembers().OfType<PropertyInfo>().Any(items => items.GetAccessors().Contains(accessor) && IsForScripts(items));

    /// <summary>
    /// The added dot lets the namespace System itself match, but not one that merely begins with
    /// the same letters.
    /// </summary>
    private static bool IsOfFramework(Type type) => $"{type.Namespace}.".StartsWith("System.", StringComparison.Ordinal);

    private static Member? MakeMethod(string name, IEnumerable<MethodInfo> methods, int first)
    {
        Overload[] overloads =
        [
            .. methods.Select(method =>
                method.IsGenericMethod ? (Overload)new GenericOverload(method, first) : new MethodOverload(method, first)),
        ];
        // When no method was usable, the name counts as absent.
        return overloads.Length == 0 ? null : new Member(Call: new Overloads(name, overloads, first).Call);
    }

    /// <summary>
    /// A private or init setter makes the property read-only for scripts.
    /// </summary>
    private static Member MakeProperty(PropertyInfo property, bool isStatic) => MakeValue(
        property, isStatic, property.GetMethod?.IsPublic == true, property.SetMethod?.IsPublic == true && !IsInitOnly(property));

    /// <summary>
    /// A null Read or Write marks what the member doesn't allow. Each wrapper is built only when a
    /// script first reads or writes the member.
    /// </summary>
    private static Member MakeValue(MemberInfo value, bool isStatic, bool canRead, bool canWrite)
    {
        string name = $"{value.DeclaringType!.Name}.{value.Name}";
        return new(
            Read: canRead ? Named(name, new(() => WrapperWriter.Reader(value, isStatic))) : null,
            Write: canWrite ? Named(name, new(() => WrapperWriter.Writer(value, isStatic))) : null);
    }

    /// <summary>
    /// Reading hands out an object that stands for the event; adding a function to it makes a
    /// Change, and assigning that back carries it out.
    /// </summary>
    private static Member MakeEvent(EventInfo change, bool isStatic) => new(
        Read: stack =>
        {
            stack.State.Push(new ScriptEvent(isStatic ? null : stack.Object(1), change));
            return 1;
        },
        Write: stack =>
        {
            // Assigning a plain function, or a change made from a different event, is refused.
            if (stack.Object(isStatic ? 1 : 2) is not ScriptEvent.Change made || made.Of.Event != change)
                throw new ScriptException($"{change.Name} is an event: add to it with {change.Name} = {change.Name} + f");
            made.CarryOut();
            return 0;
        });

    /// <summary>
    /// The exception's message is only the end of a sentence; this puts the member's name before
    /// it, as Overloads does for methods.
    /// </summary>
    private static Func<ScriptStack, int> Named(string name, Lazy<Wrapper> wrapper) => stack =>
    {
        try
        {
            return wrapper.Value.Call(stack);
        }
        catch (WrongValueException wrong)
        {
            throw new ScriptException($"{name} {wrong.Message}");
        }
    };

    /// <summary>
    /// The compiler marks an init setter with a required modifier on its return type, so that is
    /// where to look.
    /// </summary>
    private static bool IsInitOnly(PropertyInfo property) =>
        property.SetMethod!.ReturnParameter.GetRequiredCustomModifiers().Any(mark => mark.Name == "IsExternalInit");

    /// <summary>Spans and pointers can't come from scripts, nor can more than one type parameter.</summary>
    private static bool IsUsable(MethodBase method) =>
        !(method is MethodInfo info && (IsFleeting(info.ReturnType) || info.ReturnType.IsByRef)) &&
        !method.GetParameters().Any(parameter => IsFleeting(parameter.ParameterType)) &&
        (!method.IsGenericMethod || method.GetGenericArguments().Length == 1);

    /// <summary>
    /// References are unwrapped first, so that an out parameter of a span type is caught too.
    /// </summary>
    private static bool IsFleeting(Type type) =>
        (type.IsByRef ? type.GetElementType()! : type) is var value && (value.IsByRefLike || value.IsPointer);
}
