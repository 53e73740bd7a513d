/*
 * Builds the tables of what each type of unit may leave behind when it falls, one for battles
 * against monsters and one for duels. Both go through the same helpers: Item describes one chance,
 * and Of gathers a unit's chances into a single roll. Nothing is rolled here, and each call builds
 * new objects.
 */
namespace LocalServer;

/// <summary>What fallen enemies leave behind for the rest of a battle.</summary>
internal static class Drops
{
    private const uint Rifleman = 2001, RocketSoldier = 2201, Flamer = 2401;
    private const uint PlayerRifleman = 1001, PlayerRocketSoldier = 1201, PlayerTank = 1301;
    private const uint Bullets = 800, Energy = 801;
    private const uint EachItemByItself = 2;

    public static BattleMonsterDropInfo Describe() => new()
    {
        bulletCoef = 1,
        energyCoef = 1,
        drop =
        {
            Of(Rifleman, Item(Bullets, percent: 70, 5, 10), Item(Energy, percent: 30, 3, 5)),
            Of(RocketSoldier, Item(Bullets, percent: 70, 8, 14), Item(Energy, percent: 80, 4, 8)),
            Of(Flamer, Item(Bullets, percent: 100, 10, 16), Item(Energy, percent: 80, 4, 8)),
        },
    };

    /// <summary>Energy only: with bullets for it, whoever wins the first fight would win them all.</summary>
    public static BattleMonsterDropInfo DescribeForDuels() => new()
    {
        energyCoef = 1,
        drop =
        {
            Of(PlayerRifleman, Item(Energy, percent: 50, 2, 4)),
            Of(PlayerRocketSoldier, Item(Energy, percent: 80, 3, 5)),
            Of(PlayerTank, Item(Energy, percent: 100, 8, 12)),
        },
    };

    private static MonsterDropInfo Of(uint unit, params MonsterDropInfo.Item[] items)
    {
        // With this type the chances are independent, so a unit's percentages may add up to more
        // than 100, as the Flamer's 100 and 80 do.
        var roll = new MonsterDropInfo.Random { randomType = EachItemByItself };
        roll.items.AddRange(items);
        return new MonsterDropInfo { monsterID = unit, drop = new MonsterDropInfo.DropInfo { randomitems = { roll } } };
    }

    /// <summary>
    /// The chance travels in hundredths of a percent: 70 becomes 7000, and 10000 is certain.
    /// </summary>
    private static MonsterDropInfo.Item Item(uint id, uint percent, uint least, uint most) =>
        new() { itemID = id, prob = percent * 100, minNum = least, maxNum = most };
}
