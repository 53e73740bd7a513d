namespace Orvane;

/// <summary>Which buff a unit gives itself, and after how many seconds.</summary>
public class ULA_AutoBuff_Data : OrvLogicAIData
{
    /// <summary>Below 0: at once, and without telling the views.</summary>
    public float delayTime;

    public int buffID = -1;

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        OrvRowText.Read(pieces, 0, ref delayTime);
        OrvRowText.Read(pieces, 1, ref buffID);
    }
}
