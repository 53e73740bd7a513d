/*
 * Builds the plan of a short battle on a straight lane along x. Plan places both bases, gives each
 * team its path and then adds the events from Happenings. The two enemy waves are declared
 * disabled, and later events switch them on by name, so the names in Scouts and Crowd tie the two
 * together. The battle is won when the enemy base falls, and lost when the player's base falls or
 * the time limit is reached.
 */
using ContentTool.Tables;
using Engine;
using Orvane;
using Orvane.Unit;

namespace ContentTool.Levels;

/// <summary>A new player's first battle: a short way to a weak outpost, with two small waves. It begins with a guide.</summary>
public static class TeachingLevel
{
    /// <summary>The middle of the lane.</summary>
    public const float LaneZ = 30;

    /// <summary>A guide that moves the camera names its z exactly.</summary>
    public const float CameraZ = 8;

    private const int Player = OrvUnitMgr.PlayerTeam;
    private const int Enemy = OrvUnitMgr.EnemyTeam;
    private const string Scouts = "scouts@E", Crowd = "crowd@E";

    public static LevelPlan Plan()
    {
        var level = new LevelPlan("teach", 52, 44);
        level.Lines(start: At(4), end: At(44), first: At(17));
        // The paths run against each other: the player's groups go up in x from 12 to 39, the
        // enemy's down from 39 to 10.
        level.Path(Player, Group(12), Group(26), Group(39));
        level.Path(Enemy, Group(39), Group(26), Group(10));
        // The tags given to the two bases are the ones the closing event counts, so they must stay
        // the same in both places.
        level.Build(SampleTables.Outpost, FirstLevel.EnemyBaseTag, Enemy, At(44), -Vector3.Right, new(3, 3, 6)).isTargetBuild = true;
        level.Build(SampleTables.PlayerBase, FirstLevel.PlayerBaseTag, Player, At(4), Vector3.Right, new(3, 3, 6));
        level.Events.AddRange(Happenings());
        return level;
    }

    /// <summary>
    /// Aside is an offset across the lane, in z: At(12, -2) gives (12, 0, 28).
    /// </summary>
    private static Vector3 At(float x, float aside = 0) => new(x, 0, LaneZ + aside);

    /// <summary>
    /// Three places abreast, at z 30, 28 and 32.
    /// </summary>
    private static Vector3[] Group(float x) => [At(x), At(x, -2), At(x, 2)];

    /// <summary>
    /// The arrival radius of 26 around x = 26 reaches from 0 to 52, past both bases at 4 and 44, so
    /// a deployed unit counts from the start of the lane.
    /// </summary>
    private static IEnumerable<OrvEData> Happenings() =>
    [
        // No condition: the battle's time stands still until the guide has run through.
        new OrvEConAcData
        {
            Name = "guide",
            Succeed = [new OrvEA_ActiveGuide { GuideId = SampleGuides.Basics, unityTargetTag = FirstLevel.EnemyBaseTag }],
        },
        Wave(Scouts, production: 11),
        Wave(Crowd, production: 12),
        After(0.1, Scouts, ""),
        // The scouts come anyway; their event only lends its voice.
        new OrvEConAcData
        {
            Name = "the first group has come",
            Conditions =
            [
                new OrvEACond_UnitIsArrived { TargetUnitTag = SecondLevel.DeployedTag, TagetPoint_x = 26, TagetPoint_z = LaneZ, Radius = 26 },
            ],
            Succeed = [new OrvEA_ActiveOrInactiveEvent { EventName = Scouts, StartHint = "Guide_HintMore" }],
        },
        After(7, Crowd, "Guide_HintSkill"),
        new OrvGameOverEvent
        {
            Name = "end",
            winEvents = [new OrvGOEKIll { GoeTag = FirstLevel.EnemyBaseTag, GoeCount = 1 }],
            loseEvents = [new OrvGOEKIll { GoeTag = FirstLevel.PlayerBaseTag, GoeCount = 1 }, new OrvGOETime { TimeCount = 180 }],
        },
    ];

    /// <summary>
    /// A wave does nothing until an event names it, since Enabled is false. It starts short of the
    /// enemy base by FirstLevel.Door and faces the player.
    /// </summary>
    private static OrvEDNatureProduction Wave(string name, long production) => new()
    {
        Name = name,
        Enabled = false,
        Pos = new(At(44 - FirstLevel.Door)),
        Dir = new(-Vector3.Right),
        TeamID = Enemy,
        UnitTag = "mob",
        Productions = [production],
        TimeSpans = [0],
        showPreTime = false,
    };

    /// <summary>
    /// The prefix keeps this event's name apart from the wave's own, by which the wave is found.
    /// </summary>
    private static OrvEConAcData After(double seconds, string wave, string hint) => new()
    {
        Name = "send " + wave,
        Conditions = [new OrvEACond_Time { TargetTime = seconds }],
        Succeed = [new OrvEA_ActiveOrInactiveEvent { EventName = wave, StartHint = hint }],
    };
}
