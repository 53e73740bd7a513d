/*
 * Builds the start information that the battles here share. With makes new lists and a new bonus
 * on each call, so a test may change its start without touching another's; without arguments the
 * player has no skills.
 */
using ProtoMsg;

namespace Orvane.Tests.Battle.Flow;

/// <summary>What battles of the tests start with.</summary>
internal static class Starts
{
    public const int Battle = 1001;
    public const int Chara = 1001;

    /// <param name="heroes">The god skill of each, at level 1.</param>
    public static OrvBattleStartInfo With(params uint[] heroes) => new()
    {
        battleId = Battle,
        charaUid = Chara,
        selectedArmyList = [SampleTables.Rifleman, SampleTables.RocketSoldier, SampleTables.Tank, SampleTables.Medic],
        heroInfoList = [.. heroes.Select((skill, index) => Hero((uint)index + 1, skill))],
        battleBonus = new() { bulletAddition = 150, energyAddition = 60, bulletRecover = 2 },
    };

    /// <summary>
    /// Ids count from 1 in the order of the skills given, so a test can tell from baseid which
    /// heroes were kept.
    /// </summary>
    private static HeroInfo Hero(uint id, uint skill) => new()
    {
        baseid = id,
        level = 10,
        star = 1,
        skill = new() { godSkill = new() { id = skill, level = 1 } },
    };
}
