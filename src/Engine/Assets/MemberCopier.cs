using System.Linq.Expressions;

namespace Engine;

/// <summary>
/// Takes the saved members of one object over into another of its class. Pools and lists copy the same templates again
/// and again, so each class gets a compiled function; those that are copied seldom are spared the compiling.
/// </summary>
internal sealed class MemberCopier
{
    private const int CallsBeforeCompiling = 10;

    private static readonly Dictionary<Type, MemberCopier> known = [];

    private readonly Expression<Action<object, object>> assignments;
    private Action<object, object> run;
    private int calls;

    private MemberCopier(Type type)
    {
        assignments = Assignments(type);
        run = assignments.Compile(preferInterpretation: true);
    }

    public static void Copy(object from, object to)
    {
        Type type = from.GetType();
        if (!known.TryGetValue(type, out MemberCopier? copier))
            known[type] = copier = new(type);
        if (++copier.calls == CallsBeforeCompiling)
            copier.run = copier.assignments.Compile();
        copier.run(from, to);
    }

    private static Expression<Action<object, object>> Assignments(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        UnaryExpression source = Expression.Convert(from, type);
        UnaryExpression target = type.IsValueType ? Expression.Unbox(to, type) : Expression.Convert(to, type);
        var steps = new List<Expression> { Expression.Empty() };
        foreach (SavedMember member in SavedMember.Of(type).Values)
        {
            Expression value = Expression.MakeMemberAccess(source, member.Member);
            if (!SavedTypes.IsPlain(member.Type))
                value = Expression.Call(typeof(ValueCopier<>).MakeGenericType(member.Type), nameof(ValueCopier<>.Copy), null, value);
            steps.Add(Expression.Assign(Expression.MakeMemberAccess(target, member.Member), value));
        }
        return Expression.Lambda<Action<object, object>>(Expression.Block(steps), from, to);
    }
}
