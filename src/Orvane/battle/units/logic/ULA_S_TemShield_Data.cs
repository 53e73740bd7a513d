namespace Orvane;

/// <summary>When soldiers take cover.</summary>
public class ULA_S_TemShield_Data : OrvLogicAIData
{
    /// <summary>Seconds without a fight after which a soldier leaves its cover.</summary>
    public float NextShieldFrequency = 1;

    public float SreachRadius = 3;

    /// <summary>0: only in a fight.</summary>
    public int RequireCondition = 1;

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        if (pieces.Length != 3)
        {
            DebugUtils.LogError("[Parse ULA_S_TemShield_Data Param is Error]");
            return;
        }
        OrvRowText.Read(pieces, 0, ref NextShieldFrequency);
        OrvRowText.Read(pieces, 1, ref SreachRadius);
        OrvRowText.Read(pieces, 2, ref RequireCondition);
    }
}
