using Orvane;

namespace ContentTool.Tables;

/// <summary>
/// The tables of a small, balanced battle: riflemen, rockets, medics, tanks and buildings, and what they fire. Each call
/// makes new rows, so a test may change what it gets.
/// </summary>
public static class SampleTables
{
    // Units, as levels and tests name them.
    public const int Rifleman = 1001;
    public const int RocketSoldier = 1201;
    public const int Medic = 1901;
    public const int Tank = 1301;
    public const int EnemyRifleman = 2001;
    public const int EnemyRocket = 2201;
    public const int EnemyTank = 2301;
    public const int Paratrooper = 1011;
    public const int Scout = 1021;
    public const int EnemyFlamer = 2401;
    public const int Mine = 2901;

    // Buildings.
    public const int Sandbags = 3001;
    public const int Turret = 3002;
    public const int EnemyBase = 3003;
    public const int PlayerBase = 3004;
    public const int Wall = 3005;
    public const int Barricade = 3006;
    public const int Outpost = 3007;

    /// <param name="own">Rows of the test's own. One with the id of a row here takes its place.</param>
    public static OrvTableMgr Load(params OrvData[] own) => Files(own).Load();

    /// <inheritdoc cref="Load"/>
    public static TableSet Files(params OrvData[] own)
    {
        var files = new TableSet();
        Add(SampleUnits.Units);
        Add(SampleUnits.Groups);
        Add(SampleUnits.Behaviours);
        Add(SampleBuildings.Buildings);
        Add([.. SampleWeapons.Weapons, .. SampleArmies.Weapons]);
        Add([.. SampleWeapons.Explosions, .. SampleArmies.Explosions]);
        Add(SampleWeapons.Buffs);
        Add(SampleWeapons.Coefficients);
        Add(SampleSkills.ForBattles);
        Add(SampleBattles.Chapters);
        Add(SampleBattles.Battles);
        Add(SampleBattles.Productions);
        Add(SampleSettings.ForBattles);
        return files;

        void Add<T>(T[] rows) where T : OrvData
        {
            T[] mine = [.. own.OfType<T>()];
            files.Add([.. rows.ExceptBy(mine.Select(row => row.id), row => row.id), .. mine]);
        }
    }
}
