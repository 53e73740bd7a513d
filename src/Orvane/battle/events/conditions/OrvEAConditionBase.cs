namespace Orvane;

/// <summary>A condition: <see cref="OrvEActionBase.Execute"/> returns whether it is met.</summary>
public abstract class OrvEAConditionBase : OrvEActionBase
{
    /// <summary>How the condition joins those before it.</summary>
    public long Dependencies;

    /// <summary>The combined result of the conditions up to this one.</summary>
    /// <param name="before">The result of those before it; null for the first.</param>
    /// <param name="first">The first one's result when it was first evaluated.</param>
    public bool Join(bool? before, ref bool? first, float _dt)
    {
        if (before is not { } result)
        {
            result = Execute(_dt) != (Dependencies == 2);
            first ??= result;
            return result;
        }
        return Dependencies switch
        {
            0 => Execute(_dt) | result,
            1 => Execute(_dt) & result,
            2 => !Execute(_dt) | result,
            3 => Execute(_dt) == first & result,
            _ => result,
        };
    }
}
