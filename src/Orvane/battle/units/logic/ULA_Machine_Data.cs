namespace Orvane;

/// <summary>How often and how far a machine looks for a unit to mark.</summary>
public class ULA_Machine_Data : OrvLogicAIData
{
    public float NextShieldFrequency = 1;
    public float SreachRadius = 3;

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        if (pieces.Length != 2)
        {
            DebugUtils.LogError("[Parse ULA_Machine_Data Param is Error]");
            return;
        }
        OrvRowText.Read(pieces, 0, ref NextShieldFrequency);
        OrvRowText.Read(pieces, 1, ref SreachRadius);
    }
}
