/*
 * Lists a chapter, its battles, the drops and the enemy waves as table rows. Every battle refers
 * to the chapter by chapterId and names a scene, which is its sceneData followed by "_scene". The
 * wave rows hold no battle id: they are grouped by point and wave number, and levels pick them by
 * point. Unit ids such as EnemyRifleman come from SampleTables, and the teaching battle's id from
 * SampleGuides.
 */
using Orvane;
using static ContentTool.Tables.SampleTables;

namespace ContentTool.Tables;

/// <summary>The battles that a player can begin, and the waves in which their enemies come.</summary>
internal static class SampleBattles
{
    /// <summary>
    /// Every row of Battles repeats this id in chapterId, so the two must change together.
    /// </summary>
    public static OrvChapterData[] Chapters => [new() { id = 1, type = 1, stringId = "ch01" }];

    /// <summary>
    /// Row 5001 sets no time, population, camera or coefficients, so these keep the defaults of
    /// OrvBattleData.
    /// </summary>
    public static OrvBattleData[] Battles =>
    [
        new()
        {
            // The guides' rows use the same constant, while "b1000" repeats its value by hand and
            // doesn't follow a change. The fifth step of the guide moves the camera to x 10, which
            // equals cameraX here.
            id = SampleGuides.TeachingBattle, chapterId = 1, stringId = "b1000", scene = "teach_scene", sceneData = "teach", bulletCoef = 1,
            energyCoef = 1, time = 180, population = 30, cameraX = 10, cameraZ = 30, bgm = "battle1", preBattle = 1,
        },
        new()
        {
            id = 1001, chapterId = 1, stringId = "b1001", scene = "lv01_scene", sceneData = "lv01", bulletCoef = 1,
            energyCoef = 1, time = 180, population = 30, cameraX = 10, cameraZ = 20, bgm = "battle1",
        },
        new()
        {
            id = 1002, chapterId = 1, stringId = "b1002", scene = "lv02_scene", sceneData = "lv02", bulletCoef = 1,
            energyCoef = 1, time = 240, population = 35, cameraX = 10, cameraZ = 20, bgm = "battle1",
        },
        new()
        {
            id = 6001, chapterId = 1, stringId = "b6001", scene = "duel01_scene", sceneData = "duel01", bulletCoef = 1,
            energyCoef = 1, time = 180, population = 30, cameraX = 10, cameraZ = 20, bgm = "battle1",
        },
        new() { id = 5001, chapterId = 1, stringId = "b5001", scene = "slg01_scene", sceneData = "slg01", bgm = "battle1" },
    ];

    /// <summary>Bullets and energy.</summary>
    public static OrvDropData[] Drops => [new() { id = 800 }, new() { id = 801 }];

    /// <summary>Levels name a point, where the waves follow one another; all rows of a wave come together.</summary>
    public static OrvDSProduction[] Productions =>
    [
        Production(1, point: 1, wave: 1, pause: 6, loops: 1, EnemyRifleman, count: 4, interval: 0.8f),
        Production(2, point: 1, wave: 2, pause: 4, loops: 1, EnemyRifleman, count: 3, interval: 0.8f),
        Production(3, point: 1, wave: 2, pause: 4, loops: 1, EnemyRocket, count: 2, interval: 0.8f),
        Production(4, point: 2, wave: 1, pause: 8, loops: 2, EnemyRocket, count: 2, interval: 1),
        Production(5, point: 2, wave: 2, pause: 8, loops: 2, EnemyRifleman, count: 5, interval: 0.6f),
        Production(11, point: 11, wave: 1, pause: 4, loops: 1, EnemyRifleman, count: 3, interval: 0.6f),
        Production(12, point: 12, wave: 1, pause: 4, loops: 1, EnemyRifleman, count: 6, interval: 0.3f),
        Production(21, point: 21, wave: 1, pause: 6, loops: 1, EnemyRifleman, count: 7, interval: 0.7f),
        Production(22, point: 21, wave: 2, pause: 9, loops: 1, EnemyFlamer, count: 2, interval: 1),
        Production(23, point: 21, wave: 2, pause: 9, loops: 1, EnemyRifleman, count: 3, interval: 0.7f),
        Production(24, point: 22, wave: 1, pause: 12, loops: 2, EnemyRifleman, count: 4, interval: 0.6f),
        Production(25, point: 22, wave: 1, pause: 12, loops: 2, EnemyRocket, count: 2, interval: 1),
        Production(26, point: 22, wave: 2, pause: 12, loops: 2, EnemyFlamer, count: 2, interval: 1),
    ];

    /// <summary>
    /// A row is one kind of unit in one wave. Rows 2 and 3 share point 1 and wave 2, so three of
    /// EnemyRifleman and two of EnemyRocket come together. Rows of one wave repeat the same pause
    /// and loops, so change those together; the interval may differ, as in rows 22 and 23 with 1
    /// and 0.7.
    /// </summary>
    private static OrvDSProduction Production(
        int id, int point, int wave, float pause, int loops, int unit, int count, float interval) => new()
        {
            id = id,
            ProductionId = point,
            Wave = wave,
            NatureTime = pause,
            LoopTime = loops,
            UnitID = unit,
            UnitNumber = count,
            Interval = interval,
        };
}
