namespace Orvane;

/// <summary>Which classes of targets a unit would rather attack than others.</summary>
public static class OrvAttackWeight
{
    private const int LeastCode = 10_000_000;

    /// <summary>Units of this class and above are outside the rule.</summary>
    private const int FirstFreeClass = 300;

    /// <summary>The factor for the class that each digit of a code names, from the first digit on.</summary>
    public static readonly fInt[] AttackWeights = [0.08f, 0.3f, 0.5f, 0.6f, 0.9f, 2, 6, 8, 10];

    /// <summary>Searches take the target with the least weight. 0: the unit never attacks this class.</summary>
    /// <param name="unit_attack_weight">Eight digits, each a class, the most wanted first; less is no code.</param>
    public static fInt CalAttWeight(fInt normal_weight, int unit_attack_weight, int target_type)
    {
        if (unit_attack_weight < LeastCode || target_type >= FirstFreeClass)
            return normal_weight;
        int wanted = ToDigit(target_type);
        for (int i = 0, divisor = LeastCode; divisor > 0; i++, divisor /= 10)
        {
            if (unit_attack_weight / divisor % 10 == wanted)
                return normal_weight * AttackWeights[i];
        }
        return default;
    }

    private static int ToDigit(int type) => type switch
    {
        >= 1 and <= 6 => type,
        >= 200 => 8,
        >= 100 => 7,
        _ => 1,
    };
}
