using System.Linq.Expressions;

namespace Engine;

/// <summary>
/// Copies the serialized members of one object to another of its class, with a compiled function for each class: pools and lists
/// copy the same templates again and again.
/// </summary>
internal static class MemberCopier
{
    private static readonly Dictionary<Type, Action<object, object>> known = [];

    public static void Copy(object from, object to)
    {
        Type type = from.GetType();
        if (!known.TryGetValue(type, out Action<object, object>? copy))
            known[type] = copy = Assignments(type).Compile();
        copy(from, to);
    }

    private static Expression<Action<object, object>> Assignments(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        UnaryExpression source = Expression.Convert(from, type);
        UnaryExpression target = type.IsValueType ? Expression.Unbox(to, type) : Expression.Convert(to, type);
        var steps = new List<Expression> { Expression.Empty() };
        foreach (SerializedMember member in SerializedMember.Of(type).Values)
        {
            Expression value = Expression.MakeMemberAccess(source, member.Member);
            if (!SerializedTypes.IsPlain(member.Type))
                value = Expression.Call(typeof(ValueCopier<>).MakeGenericType(member.Type), nameof(ValueCopier<>.Copy), null, value);
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(target, member.Member), value));
        }
        return Expression.Lambda<Action<object, object>>(Expression.Block(steps), from, to);
    }
}
