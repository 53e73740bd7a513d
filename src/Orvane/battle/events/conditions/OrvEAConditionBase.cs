namespace Orvane;

/// <summary>A condition: <see cref="OrvEActionBase.Execute"/> tells whether it is met.</summary>
public abstract class OrvEAConditionBase : OrvEActionBase
{
    /// <summary>How the condition joins those before it.</summary>
    public long Dependencies;

    /// <summary>What the conditions up to this one come to.</summary>
    /// <param name="before">What those before it came to; none for the first.</param>
    /// <param name="first">What the first one came to when it was looked at first.</param>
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
