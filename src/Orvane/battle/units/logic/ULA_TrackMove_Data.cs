namespace Orvane;

/// <summary>How units run along a track; as <see cref="ULA_MoveToPoint_Data"/>.</summary>
public class ULA_TrackMove_Data : OrvLogicAIData
{
    public int Mode;
    public float WaitTime;
    public float WaitDis;
    public int ContinuousMove;

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        OrvRowText.Read(pieces, 0, ref Mode);
        OrvRowText.Read(pieces, 1, ref WaitTime);
        OrvRowText.Read(pieces, 2, ref ContinuousMove);
        OrvRowText.Read(pieces, 3, ref WaitDis);
    }
}
