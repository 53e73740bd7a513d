namespace Orvane;

/// <summary>How units walk through the level.</summary>
public class ULA_TrackMove_Data : OrvLogicAIData
{
    /// <summary>When they stop on the way.</summary>
    public MPMode Mode;

    /// <summary>Seconds that a hit stops the unit.</summary>
    public float WaitTime;

    /// <summary>How far the unit keeps from its team's fire line.</summary>
    public float WaitDis;

    /// <summary>0: the next point comes before this one is quite reached. Tracks have no such points.</summary>
    public int ContinuousMove;

    [Flags]
    public enum MPMode
    {
        MPM_Normal = 0,

        /// <summary>A hit stops the unit for a while.</summary>
        MPM_Safe = 1,

        /// <summary>The unit keeps behind its team's fire line.</summary>
        MPM_FireLine = 2,

        MPM_Safe_FireLine = 3,
    }

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        int mode = (int)Mode;
        OrvRowText.Read(pieces, 0, ref mode);
        Mode = (MPMode)mode;
        OrvRowText.Read(pieces, 1, ref WaitTime);
        OrvRowText.Read(pieces, 2, ref ContinuousMove);
        OrvRowText.Read(pieces, 3, ref WaitDis);
    }
}
