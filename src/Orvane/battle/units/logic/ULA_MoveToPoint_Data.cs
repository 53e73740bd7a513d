namespace Orvane;

/// <summary>How units walk the level's path.</summary>
public class ULA_MoveToPoint_Data : OrvLogicAIData
{
    public int Mode;

    /// <summary>Seconds that a hit stops the unit.</summary>
    public float WaitTime;

    /// <summary>How far the unit keeps from its team's fire line.</summary>
    public float WaitDis;

    /// <summary>0: the next point comes before this one is quite reached.</summary>
    public int ContinuousMove;

    /// <summary>What a hit unit gets instead of stopping; 0 or less for nothing.</summary>
    public int buffID = -1;

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        OrvRowText.Read(pieces, 0, ref Mode);
        OrvRowText.Read(pieces, 1, ref WaitTime);
        OrvRowText.Read(pieces, 2, ref ContinuousMove);
        OrvRowText.Read(pieces, 3, ref WaitDis);
        OrvRowText.Read(pieces, 4, ref buffID);
    }
}
