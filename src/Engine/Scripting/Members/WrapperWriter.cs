/*
 * Turns a method, constructor, field or property into an expression tree that moves values between
 * the script's stack and C#. Method, Reader and Writer assemble the steps from Self, Argument,
 * Read and Push, and Wrap closes them into a function that returns its number of results.
 * Conversions are looked up while the tree is built and embedded as constants, so a call doesn't
 * search for them.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Builds the expressions that read arguments from the stack, invoke a member, and push its result.</summary>
internal static class WrapperWriter
{
    /// <summary>
    /// Trees match parameters by identity, not by name, so the steps and the lambda in Wrap must
    /// share this one object.
    /// </summary>
    private static readonly ParameterExpression stack = Expression.Parameter(typeof(ScriptStack), "stack");
    private static readonly MethodInfo selfMethod = typeof(ScriptStack).GetMethod(nameof(ScriptStack.Self))!;

    /// <param name="first">Where the arguments begin on the stack; an instance method has its instance before them.</param>
    public static Wrapper Method(MethodBase method, int first)
    {
        ParameterInfo[] parameters = method.GetParameters();
        var locals = new List<ParameterExpression>();
        var steps = new List<Expression>();
        var outputs = new List<Expression>();
        var arguments = new Expression[parameters.Length];
        // Counts stack positions apart from parameters, as out parameters take none. For a static
        // TryGet(string key, out int value) with first 1, key is read from index 1, value gets
        // only a local, and the script receives two results: the bool, then value.
        int index = first;
        for (int i = 0; i < parameters.Length; i++)
        {
            if (!parameters[i].ParameterType.IsByRef)
            {
                arguments[i] = Argument(parameters[i], index++);
                continue;
            }
            // An out or ref parameter becomes an extra result for the script.
            ParameterExpression local = Expression.Variable(parameters[i].ParameterType.GetElementType()!);
            locals.Add(local);
            arguments[i] = local;
            if (!parameters[i].IsOut)
                steps.Add(Expression.Assign(local, Read(local.Type, index++)));
            // An in parameter is read like a ref one, but isn't returned.
            if (!parameters[i].IsIn)
                outputs.Add(Push(local));
        }
        Expression call = method is MethodInfo info
            ? Expression.Call(info.IsStatic ? null : Self(info.DeclaringType!), info, arguments)
            : Expression.New((ConstructorInfo)method, arguments);
        bool hasResult = call.Type != typeof(void);
        // Outputs must follow the call, which fills their locals; the method's own result
        // therefore comes first.
        steps.Add(hasResult ? Push(call) : call);
        return Wrap([.. steps, .. outputs], outputs.Count + (hasResult ? 1 : 0), locals);
    }

    /// <summary>Reads a field or property.</summary>
    public static Wrapper Reader(MemberInfo member, bool isStatic) => Wrap([Push(Access(member, isStatic))], 1);

    /// <summary>Writes one; the value follows the instance on the stack, or is alone for a static member.</summary>
    public static Wrapper Writer(MemberInfo member, bool isStatic)
    {
        Expression access = Access(member, isStatic);
        return Wrap([Expression.Assign(access, Read(access.Type, isStatic ? 1 : 2))], 0);
    }

    private static Wrapper Wrap(IEnumerable<Expression> steps, int results, IEnumerable<ParameterExpression>? locals = null) =>
        new(Expression.Lambda<Func<ScriptStack, int>>(
            Expression.Block(typeof(int), locals, [.. steps, Expression.Constant(results)]), stack));

    private static MemberExpression Access(MemberInfo member, bool isStatic) =>
        Expression.MakeMemberAccess(isStatic ? null : Self(member.DeclaringType!), member);

    /// <summary>The instance that a member belongs to. A struct is used inside its box, so that it can be modified.</summary>
    private static Expression Self(Type type)
    {
        // Values that aren't kept as objects have no box, so the instance is read like an
        // argument.
        if (!Conversions.Of(type).IsObject)
            return Read(type, 1);
        Expression self = Expression.Call(stack, selfMethod, Expression.Constant(type));
        // Unbox refers to the struct inside its box; Convert would copy it, and changes would be
        // lost.
        return type.IsValueType ? Expression.Unbox(self, type) : Expression.Convert(self, type);
    }

    private static Expression Argument(ParameterInfo parameter, int index)
    {
        Type type = parameter.ParameterType;
        if (parameter.IsDefined(typeof(ParamArrayAttribute), false))
            return Expression.Call(stack, nameof(ScriptStack.Rest), [type.GetElementType()!], Expression.Constant(index));
        if (!parameter.HasDefaultValue)
            return Read(type, index);
        // DefaultValue is null for a null default and for a struct's default alike, and Default
        // covers both. Convert is needed where the constant's type differs, as with 3 for an int?
        // parameter.
        Expression standard = parameter.DefaultValue is { } value
            ? Expression.Convert(Expression.Constant(value), type)
            : Expression.Default(type);
        // Only the chosen branch runs, so a nil argument takes the default without being read.
        return Expression.Condition(
            Expression.Call(stack, nameof(ScriptStack.IsNil), null, Expression.Constant(index)), standard, Read(type, index));
    }

    private static MethodCallExpression Read(Type type, int index)
    {
        Conversion conversion = Conversions.Of(type);
        return Expression.Call(
            Expression.Constant(conversion), conversion.GetType().GetMethod(nameof(Conversion<>.Read))!,
            stack, Expression.Constant(index));
    }

    private static MethodCallExpression Push(Expression value)
    {
        // The expression's declared type picks the conversion, not the type of the value at run
        // time.
        Conversion conversion = Conversions.Of(value.Type);
        return Expression.Call(
            Expression.Constant(conversion), conversion.GetType().GetMethod(nameof(Conversion<>.Push))!, stack, value);
    }
}
