/*
 * Compiles a getter and a setter for one member, which pass its value as a Vector4 so that floats
 * and colours can be handled alike. Find looks the name up among the serialized members and
 * compiles each member only once, as that is slow. The cache is shared and has no lock, so calls
 * to Find must not overlap.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>An animated float or colour member of a component. Clips access it every frame, so it avoids reflection.</summary>
internal sealed class ClipMember
{
    private static readonly Dictionary<MemberInfo, ClipMember> known = [];

    private ClipMember(MemberInfo member, Type type)
    {
        ParameterExpression component = Expression.Parameter(typeof(Component)), value = Expression.Parameter(typeof(Vector4));
        // The cast makes both delegates throw for a component that isn't of the declaring class.
        MemberExpression access = Expression.MakeMemberAccess(Expression.Convert(component, member.DeclaringType!), member);
        bool isColor = type == typeof(Color);
        string[] fields = isColor ? [nameof(Color.R), nameof(Color.G), nameof(Color.B), nameof(Color.A)] : [];
        // A float of 0.5 reads as (0.5, 0, 0, 0), and a colour as (R, G, B, A).
        Expression read = New(typeof(Vector4), isColor
            ? fields.Select(fieldName => (Expression)Expression.Field(access, fieldName))
            : [access, Expression.Constant(0f), Expression.Constant(0f), Expression.Constant(0f)]);
        Expression written = isColor
            ? New(typeof(Color), new[] { "X", "Y", "Z", "W" }.Select(fieldName => (Expression)Expression.Field(value, fieldName)))
            : Expression.Field(value, nameof(Vector4.X));
        Get = Expression.Lambda<Func<Component, Vector4>>(read, component).Compile();
        // A colour is assigned as a whole, which also works for a property, where setting a single
        // field would only change a copy.
        Set = Expression.Lambda<Action<Component, Vector4>>(Expression.Assign(access, written), component, value).Compile();
    }

    public Func<Component, Vector4> Get { get; }

    public Action<Component, Vector4> Set { get; }

    /// <summary>Finds a member by name, ignoring case; null when the class has no such float or colour.</summary>
    public static ClipMember? Find(Type type, string name)
    {
        if (!SerializedMember.Of(type).TryGetValue(name, out SerializedMember? serialized) || serialized.Type != typeof(float) && serialized.Type != typeof(Color))
            return null;
        if (!known.TryGetValue(serialized.Member, out ClipMember? member))
            known[serialized.Member] = member = new(serialized.Member, serialized.Type);
        return member;
    }

    /// <summary>
    /// The constructor is looked up at run time: without a public one that takes four floats, this
    /// fails only when a member is first compiled.
    /// </summary>
    private static NewExpression New(Type type, IEnumerable<Expression> fields) =>
        Expression.New(type.GetConstructor([.. Enumerable.Repeat(typeof(float), 4)])!, fields);
}
