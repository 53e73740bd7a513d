namespace Orvane;

/// <summary>How units walk the level's path.</summary>
public class ULA_MoveToPoint_Data : ULA_TrackMove_Data
{
    /// <summary>What a hit unit gets instead of stopping; 0 or less for nothing.</summary>
    public int buffID = -1;

    public override void Parse(string param)
    {
        base.Parse(param);
        OrvRowText.Read(param.Split(';'), 4, ref buffID);
    }
}
