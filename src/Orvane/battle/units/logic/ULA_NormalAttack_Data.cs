namespace Orvane;

/// <summary>Whom units attack, and whether they follow.</summary>
public class ULA_NormalAttack_Data : OrvLogicAIData
{
    /// <summary>Classes of targets that come before all others. Among themselves they are equal.</summary>
    public List<int>? Prioritys;

    public float AdjustTotalTime;

    /// <summary>A <see cref="CEType"/>.</summary>
    public int CloseEnemyType = (int)CEType.CET_NORMAL;

    public enum CEType
    {
        CET_NORMAL = 1,

        /// <summary>Goes after a target that is out of reach.</summary>
        CET_ATTACK_TRACK = 2,

        /// <summary>Attacks only the priority classes.</summary>
        CET_ONLY_PRIORITY_ATTACK = 3,
    }

    public override void Parse(string param)
    {
        string[] pieces = param.Split(';');
        if (pieces[0].Length > 0)
            Prioritys = OrvRowText.Integers(pieces[0], '<');
        OrvRowText.Read(pieces, 1, ref AdjustTotalTime);
        OrvRowText.Read(pieces, 2, ref CloseEnemyType);
    }
}
