/*
 * Builds the players and camps that army tests fight with. Attacker and Defender describe a side
 * through Player, and Started turns both into camps that can attack and answer. Slots count from 1
 * in these parameters but from 0 inside a camp.
 */
using Orvane.SLGPVP;

namespace Orvane.Tests.Battle.Army;

/// <summary>Small armies for tests.</summary>
internal static class Camps
{
    public static OrvSLGPlayer Attacker(params (int Slot, OrvArmy Army)[] armies) => Player(0, armies);

    public static OrvSLGPlayer Defender(params (int Slot, OrvArmy Army)[] armies) => Player(1, armies);

    /// <summary>Soldiers whose hits are easy to reckon: without armour, and strong only together.</summary>
    public static OrvArmy Plain(int phalanxType, int count, float hp, float attack = 0, int level = 1) => new()
    {
        ID = 1,
        ArmyType = phalanxType,
        PhalanxType = phalanxType,
        Level = level,
        Count = count,
        HP = hp,
        Attack = attack,
    };

    /// <summary>Both camps, ready for their first round.</summary>
    public static OrvSLGCamp[] Started(params OrvSLGPlayer[] players)
    {
        // Tests pass the attackers first and rely on finding them in camps[0].
        OrvSLGCamp[] camps = new OrvSLGPvP().GeneratePhalanx(players, "");
        foreach (OrvSLGCamp camp in camps)
        {
            camp.Start();
            camp.ResetBeatBack();
        }
        return camps;
    }

    /// <summary>The hit points by slot.</summary>
    public static long[] Hp(this OrvSLGCamp camp) => [.. camp.mPhalanxs.Select(phalanx => phalanx?.CurHP ?? 0)];

    private static OrvSLGPlayer Player(int side, (int Slot, OrvArmy Army)[] armies)
    {
        // Holds a phalanx type for each slot, with 0 where nobody stands. Armies are told apart by
        // type here, so each army of a player needs its own.
        var formation = new int[OrvSLGCamp.SlotCount];
        foreach ((int slot, OrvArmy army) in armies)
            formation[slot - 1] = army.PhalanxType;
        return new()
        {
            uid = (uint)side + 1,
            IsDefend = side,
            Formation = formation,
            Armys = [.. armies.Select(each => each.Army)],
        };
    }
}
