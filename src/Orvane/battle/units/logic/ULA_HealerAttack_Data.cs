namespace Orvane;

/// <summary>Healers need no values.</summary>
public class ULA_HealerAttack_Data : OrvLogicAIData
{
}
