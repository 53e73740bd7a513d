/*
 * Emits one IL method per delegate type that forwards a call to a script function. Of caches the
 * shape, and Bind only closes its method over a ScriptFunction, so further callbacks of a known
 * type need no new code. An invoked delegate calls Begin, pushes its arguments in order and
 * returns what End gives.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace Engine;

/// <summary>
/// Creates C# delegates of one type from script functions. All delegates of a function are bound to the same target and method,
/// so they are equal, and unsubscribing from an event finds the one that was subscribed.
/// </summary>
internal sealed class CallbackShape
{
    /// <summary>
    /// If two threads build a shape for the same type, GetOrAdd gives both the stored one, which
    /// keeps the delegates equal.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, CallbackShape> known = new();

    private readonly Type type;
    private readonly DynamicMethod method;

    private CallbackShape(Type type)
    {
        this.type = type;
        MethodInfo invoke = type.GetMethod("Invoke")!;
        Type[] parameters = [.. invoke.GetParameters().Select(parameter => parameter.ParameterType)];
        // The function is the first parameter so that CreateDelegate can bind it as the target.
        // Ownership by ScriptFunction lets the code call its non-public methods.
        method = new DynamicMethod(
            type.Name, invoke.ReturnType, [typeof(ScriptFunction), .. parameters], typeof(ScriptFunction), skipVisibility: true);
        Write(method.GetILGenerator(), parameters, invoke.ReturnType);
    }

    public static CallbackShape Of(Type type) => known.GetOrAdd(type, static type => new(type));

    public Delegate Bind(ScriptFunction function) => method.CreateDelegate(type, function);

    /// <summary>
    /// An empty list gives null, as Delegate.Combine does for an empty array.
    /// </summary>
    public Delegate? Bind(FunctionList list) => Delegate.Combine([.. list.Functions.Select(Bind)]);

    /// <summary>
    /// <c>if (!function.Begin()) return default; function.Push(a, 0); function.Push(b, 1); return function.End(2);</c>
    /// </summary>
    private static void Write(ILGenerator code, Type[] parameters, Type result)
    {
        var isUsable = code.DefineLabel();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Call, Method(nameof(ScriptFunction.Begin)));
        code.Emit(OpCodes.Brtrue, isUsable);
        // The local is never assigned, so loading it gives the default of the result type.
        if (result != typeof(void))
            code.Emit(OpCodes.Ldloc, code.DeclareLocal(result));
        code.Emit(OpCodes.Ret);

        code.MarkLabel(isUsable);
        for (int i = 0; i < parameters.Length; i++)
        {
            code.Emit(OpCodes.Ldarg_0);
            // Argument 0 is the function, so parameter 0 is argument 1. The operand of ldarg has
            // 16 bits; without the cast four bytes would be emitted and garble the code.
            code.Emit(OpCodes.Ldarg, (short)(i + 1));
            code.Emit(OpCodes.Ldc_I4, i);
            code.Emit(OpCodes.Call, Method(nameof(ScriptFunction.Push)).MakeGenericMethod(parameters[i]));
        }
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldc_I4, parameters.Length);
        code.Emit(OpCodes.Call, result == typeof(void)
            ? Method(nameof(ScriptFunction.End))
            : Method(nameof(ScriptFunction.End), isGeneric: true).MakeGenericMethod(result));
        code.Emit(OpCodes.Ret);
    }

    /// <summary>
    /// Searches non-public methods only, so First throws if Begin, Push or End becomes public.
    /// </summary>
    private static MethodInfo Method(string name, bool? isGeneric = null) =>
        typeof(ScriptFunction).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic)
            .First(method => method.Name == name && (isGeneric ?? method.IsGenericMethod) == method.IsGenericMethod);
}
