namespace Orvane.SLGPVP;

/// <summary>Soldiers of one kind and level that a player brings; the values are those of a single soldier.</summary>
public struct OrvArmy
{
    /// <summary>The <see cref="ArmyType"/> of a machine-gun tower; the other types are soldiers and vehicles.</summary>
    public const int MachineGunTower = 101;

    /// <summary>The <see cref="ArmyType"/> of a cannon.</summary>
    public const int Cannon = 102;

    /// <summary>Armies of higher levels fight, but have no part in losses, kills and beds.</summary>
    public const int HighestLevel = 4;

    public int ID;
    public int Count;
    public int Level;
    public int ArmyType;
    public int PhalanxType;
    public float HP;
    public float Attack;
    public float Armor;

    /// <summary>Percent added to the chance of a critical hit.</summary>
    public float CriticalChanceX;

    /// <summary>Percent added to the factor of a critical hit.</summary>
    public float CriticalFactorY;

    public float Penetrate;
    public float Fight;
    public float Exp;

    /// <summary>What is added to the restraint factor against each of the six classes.</summary>
    public float[]? ArmySuperiority;
}
