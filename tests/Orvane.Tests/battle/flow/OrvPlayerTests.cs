/*
 * Checks what a player owns and does: armies, skills that take turns, cooldowns, energy and
 * bullets. Begin must come first in a test, since it builds the battle, stores it in Field and
 * returns its player; until then Field is null. Its Received handler gathers the cast messages in
 * casts. Requests change the player at once, but the messages about them come when Field runs.
 */
using Engine;

namespace Orvane.Tests.Battle.Flow;

public class OrvPlayerTests
{
    private const uint Barrage = 701;
    private readonly List<OrvCastSkillMsg> casts = [];

    /// <summary>The skill that was cast goes to the end; the first that waits takes its place.</summary>
    [Fact]
    public void SkillsTakeTurnsInTheirPlaces()
    {
        // Seven skills fill five places and leave 5 and 6 waiting. The first cast from place 1
        // puts 5 there and sends 1 to the end; the second puts 6 there and sends 5 behind it,
        // which gives 0 6 2 3 4.
        OrvPlayer player = Begin(Starts.With(Barrage, Barrage, Barrage, Barrage, Barrage, Barrage, Barrage));

        player.RequestCast(1, new(30, 0, 20));
        player.RequestCast(1, new(30, 0, 20));
        // There is no place 9 or -1: these requests are ignored and cost nothing, so two casts at
        // 20 leave 20 of the 60 energy.
        player.RequestCast(9, new(30, 0, 20));
        player.RequestCast(-1, new(30, 0, 20));
        Field.Run();

        // Views get the newest first, so that an older one must not bring back old slots.
        Assert.Equal(["0 6 2 3 4", "0 6 2 3 4"], casts.Select(cast =>
            string.Join(' ', cast.updateInfoList.Select(info => info.skillIndex))));
        Assert.Equal(20, player.playerInfo.currentEnergy);
    }

    /// <summary>Each case has a skill of 10 seconds beside the one that is cast; the group waits 3.</summary>
    [Theory]
    [InlineData(2, 1, false, "2/10")]
    [InlineData(9, 1, false, "0/3")]
    [InlineData(9, 2, true, "0/3")]
    [InlineData(2, 1, true, "0/10")]
    public void OthersWaitAtLeastTheGroupsTime(float waited, int type, bool byCommands, string expected)
    {
        OrvPlayer player = Begin(
            Starts.With(Barrage, 702),
            new OrvGodSkillData
            {
                id = 7002,
                skillId = 702,
                level = 1,
                cooldown = 10,
                growValue = "NA",
                explodeId = "501",
                type = type,
            });
        OrvSkillInfo other = player.playerInfo.skillInfoList[1];
        // The cooldown counts up to totalCooldown. With 9 of 10 waited 1 second is left, less than
        // the group's 3, so the skill starts a wait of 3; with 2 of 10 there are 8 left and a
        // direct cast changes nothing.
        other.cooldown = waited;

        // The second call takes the commands that the first returns. On this route a type 1 skill
        // that had waited 2 of 10 begins again at 0/10.
        if (byCommands)
            player.RequestCast4RedCmd(player.RequestCast2RedCmd(0, new(30, 0, 20)));
        else
            player.RequestCast(0, new(30, 0, 20));

        Assert.Equal(expected, $"{other.cooldown}/{other.totalCooldown}");
        OrvSkillInfo cast = player.playerInfo.skillInfoList[0];
        // The skill that was cast waits its own full time, not the group's.
        Assert.Equal((0, 12), (cast.cooldown, cast.totalCooldown));
    }

    /// <summary>
    /// The hero has level 10 and star 1. Three numbers give a damage that grows with the hero, NA
    /// gives -1, and a text with a number too few gives 0.
    /// </summary>
    [Theory]
    [InlineData("0.5;2;60", 130)]
    [InlineData("NA", -1)]
    [InlineData("0.5;2", 0)]
    public void DamageGrowsWithTheHero(string growth, float damage)
    {
        OrvPlayer player = Begin(
            Starts.With(Barrage), new OrvGodSkillData { id = 7001, skillId = 701, level = 1, growValue = growth });

        Assert.Equal(damage, player.playerInfo.skillInfoList[0].damage);
    }

    [Fact]
    public void ACastScattersItsExplosionsInPlaceAndTime()
    {
        OrvPlayer player = Begin(Starts.With(Barrage));
        var target = new Vector3(30, 0, 20);

        var blasts = player.RequestCast2RedCmd(0, target)!.Cast<OrvRecordMgr.RedCreateSkill>().ToArray();

        // The explosions follow one another by 0.4 seconds. The first hits the target itself, and
        // number i may stray by up to i along each axis.
        Assert.Equal([0, 0.4f, 0.8f], blasts.Select(blast => blast.subjoinTime));
        Assert.Equal(target, blasts[0].pos);
        Assert.All(blasts, (blast, index) =>
        {
            Assert.InRange(MathF.Abs(blast.pos.X - target.X), 0, index);
            Assert.InRange(MathF.Abs(blast.pos.Z - target.Z), 0, index);
            // The base stands at the corner of the field here.
            Assert.InRange(Vector3.Angle(blast.dir, -target), 0, 60.01f);
        });
        // Making the commands spends nothing; energy is paid when they are carried out.
        Assert.Equal(60, player.playerInfo.currentEnergy);
    }

    /// <summary>Views hear of casts last.</summary>
    [Fact]
    public void ACastDoesNotHideEnergyThatArrivesWithIt()
    {
        OrvPlayer player = Begin(Starts.With(Barrage));
        player.DropItem(new() { itemID = 801, minNum = 3, maxNum = 3 }, default);
        // The three energy are still on their way after these runs and arrive in the next,
        // together with the message about the cast.
        Field.Run(28);

        player.RequestCast(0, new(30, 0, 20));
        Field.Run();

        Assert.Equal([60 - 20 + 3], casts.Select(cast => cast.currentEnergy));
    }

    /// <summary>They hear of it with the next tick; until then they would act on old numbers, without end.</summary>
    [Fact]
    public void ScriptsMayActOnWhatTheyHear()
    {
        OrvPlayer player = Begin(Starts.With(Barrage));
        List<int> bullets = [], energy = [];
        // This replaces the handler that Begin set, so casts stays empty here.
        Field.Received = message =>
        {
            switch (message)
            {
                case OrvPlayerUpdateMsg update:
                    bullets.Add(update.currentBullet);
                    if (update.currentBullet >= 50)
                        player.DecreaseBullet(50);
                    break;
                case OrvPlayerInfoMsg info:
                    energy.Add(info.currentEnergy);
                    player.SetCurrentEnergy(info.currentEnergy + 5);
                    player.RequestCast(0, new(30, 0, 20));
                    break;
                case OrvCastSkillMsg cast:
                    energy.Add(-cast.currentEnergy);
                    break;
            }
        };
        // Taking nothing off still has the bullets told, which starts the chain: each message
        // takes 50 more, one step a tick, until 0 ends it.
        player.DecreaseBullet(0);
        player.SetCurrentEnergy(60);

        Field.Run(4);

        Assert.Equal([150, 100, 50, 0], bullets);
        // Casts are noted as negative numbers. On hearing 60 the handler sets 65 and casts,
        // leaving 45; the next tick tells 65 and then 45, although the handler has meanwhile set
        // 70 and cast again, which is heard one tick later as 70 and 50.
        Assert.Equal([60, 65, -45, 70, -50, 75, -55], energy);
    }

    [Fact]
    public void WhoHasNoRowStaysAway()
    {
        // Skill 9 and army 5 have no rows, and the hero added last has no skill at all. Each is
        // left out without disturbing the others, so heroes 1 and 3 remain.
        OrvBattleStartInfo start = Starts.With(Barrage, 9, Barrage);
        start.selectedArmyList = [SampleTables.Rifleman, 5, SampleTables.Tank];
        start.heroInfoList.Add(new());

        OrvPlayerInfo info = Begin(start).playerInfo;

        Assert.Equal([1001, 1301], info.armyInfoList.Select(army => army.unitData.id));
        Assert.Equal([1u, 3u], info.skillInfoList.Select(skill => skill.heroInfo.baseid));
    }

    [Fact]
    public void ScriptsSetCooldownsOfAllButTheFirst()
    {
        OrvPlayer player = Begin(Starts.With(Barrage, Barrage));

        // The indexes -1 and 2 lie outside the list of two and must do no harm; 0 is refused and
        // keeps its 12.
        for (int index = -1; index <= 2; index++)
            player.SetSkillCooldown(index, 1);

        Assert.Equal([12, 1], player.playerInfo.skillInfoList.Select(skill => skill.maxCooldown));
    }

    private BattleField Field { get; set; } = null!;

    private OrvPlayer Begin(OrvBattleStartInfo start, params OrvData[] rows)
    {
        Field = new(SampleTables.Load(rows), start: start)
        {
            Received = message =>
            {
                if (message is OrvCastSkillMsg cast)
                    casts.Add(cast);
            },
        };
        return Field.Root.Battle.GetOrvPlayer()!;
    }
}
