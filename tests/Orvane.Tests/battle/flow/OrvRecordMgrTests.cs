/*
 * Checks the texts in which players' actions are recorded, sent and replayed. Each test gets a
 * fresh battle in open with one skill and 60 energy, and a temporary folder that Dispose removes.
 * OrvRecordMgr turns commands into text and back; the battle and its unit manager carry out such
 * texts, and a record file feeds them to the battle tick by tick. For a file the folder and the
 * state are set before Initialize is called.
 */
using System.Globalization;
using Engine;

namespace Orvane.Tests.Battle.Flow;

public sealed class OrvRecordMgrTests : IDisposable
{
    /// <summary>
    /// The fields are the player, the time and the kind with its id, then place, direction and
    /// team. Kind 1 is a soldier and goes on with tags, born time, guideTarget and first state.
    /// </summary>
    private const string Soldier = "1001|12.5|1:2001;(30.00, 0.00, 20.25);(1.00, 0.00, 0.00);1;0;0.8;False;9";
    /// <summary>
    /// Kind 2 is an explosion of a cast. Near its end stand the damage, the delay and, last, the
    /// place of the skill in the player's list.
    /// </summary>
    private const string Blast = "1001|-1|2:502;(30.00, 0.00, 20.00);(0.00, 0.00, 1.00);1;10;1;-1;130;0.4;0";

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly BattleField open = new(start: Starts.With(701));

    private OrvRecordMgr Record => open.Root.RecordMgr;

    /// <summary>
    /// Parts of a vector get two decimals, with halves rounded away from zero: 0.125 becomes 0.13.
    /// Other numbers keep up to seven digits, with an exponent where they are very large or small.
    /// </summary>
    [Theory]
    [InlineData(1.5f, "1.50", "1.5")]
    [InlineData(-7.255f, "-7.26", "-7.255")]
    [InlineData(0.125f, "0.13", "0.125")]
    [InlineData(1.23456789f, "1.23", "1.234568")]
    [InlineData(12345678, "12345680.00", "1.234568E+07")]
    [InlineData(0.00001f, "0.00", "1E-05")]
    public void NumbersAreWrittenAlikeEverywhere(float value, string part, string whole)
    {
        CultureInfo usual = CultureInfo.CurrentCulture;
        // Swedes write a decimal comma and a minus sign of their own. Not every machine knows their culture by its name.
        var swedish = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (swedish.NumberFormat.NumberDecimalSeparator, swedish.NumberFormat.NegativeSign) = (",", "−");
        CultureInfo.CurrentCulture = swedish;
        string text = Record.CreateRecordGodSkill(-1, 502, new(value, 0, 0), default, 1, value, 1, -1, 0, 0).ToString();
        // The usual culture comes back before the assertion, as a failing one would leave the
        // thread with the odd culture.
        CultureInfo.CurrentCulture = usual;

        Assert.Equal($"1001|-1|2:502;({part}, 0.00, 0.00);(0.00, 0.00, 0.00);1;{whole};1;-1;0;0;-1", text);
    }

    /// <summary>
    /// Commands are joined by a dollar sign. Reading and writing must give the very same text, down
    /// to the decimals.
    /// </summary>
    [Theory]
    [InlineData(Soldier)]
    [InlineData(Blast)]
    [InlineData(Soldier + "$" + Blast)]
    public void TextsComeBackAsTheyWere(string text) => Assert.Equal(text, Record.RedCmd2Str(Record.Str2RedCmd(text)));

    [Fact]
    public void TagsMayHoldSeparators()
    {
        // A semicolon separates the fields, so if the tags were written as they are, the rest
        // would shift by one field.
        OrvRecordMgr.RedCommand command = Record.CreateRecordSoldier(2001, default, default, 1, "0;1%", 0.8f, true, 9);

        var read = (OrvRecordMgr.RedCreateSoldier)Record.Str2RedCmd(Record.RedCmd2Str([command]))[0];

        Assert.Equal(("0;1%", 0.8f, true, 9), (read.travelable_tags, read.born_time, read.guideTarget, read.initalState));
    }

    [Theory]
    [InlineData("1001|0|1:2001;1,2,3;1,0;3;0;0;true;9;later;versions", "(1, 2, 3) (0, 0, 0) 3")]
    [InlineData("7|0|1:2001;(1, 2, 3);(1, 0, 0);3", "(1, 2, 3) (1, 0, 0) 2")]
    public void OthersActForTheEnemy(string text, string expected)
    {
        // Player 1001 is the own one and keeps team 3, while a command of player 7 is put into
        // team 2. Brackets may be missing, a direction with two numbers instead of three becomes
        // zero, and fields beyond the known ones are ignored.
        OrvRecordMgr.RedCommand command = Record.Parse2CMD(text);

        Assert.Equal(expected, $"{command.pos} {command.dir} {command.teamid}");
    }

    /// <summary>Texts come from other players.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("nonsense")]
    [InlineData("1001|0")]
    [InlineData("1001|0|1")]
    [InlineData("1001|0|3:2001")]
    [InlineData("1001|NaN|1:2001")]
    [InlineData("1001|0|1:99999999999")]
    [InlineData("1001|0|1:5")]
    [InlineData("7|0|1:2001;(-1e20,0,20)")]
    [InlineData("7|0|1:2001;(1,0,20);(0,0,1e9)")]
    [InlineData("7|0|2:502;(30,0,20);(0,0,1);1;10;1;-1;-1e20")]
    [InlineData("1001|0|1:2001;(NaN, 0, 0)")]
    [InlineData("1001|0|1:2001;(1, 0, 0);(1, 0, 0);1;;Infinity")]
    [InlineData("1001|0|2:5;(30.00, 0.00, 20.00);(0.00, 0.00, 1.00);1;10;1;-1;130;0.4;0")]
    [InlineData(Blast + "$1001|0|1:5")]
    [InlineData(Blast + "$")]
    public void ADamagedTextChangesNothing(string text)
    {
        using LogCapture log = Log.Capture();

        // The text goes in both as a cast and as a group. One bad command spoils the whole text:
        // in the case that starts with a good explosion, not even that one may go off.
        open.Root.Battle.RequestCast4RedCmd(text);
        open.Units.CreateGroupUnit4RedCmd(Record.Str2RedCmd(text));

        Assert.NotEmpty(log.Problems);
        // GetValidUID gives -1 as long as there has been no skill; the first one gets 0.
        Assert.Equal((0, -1), (open.Units.UnitCount, open.Root.SkillMgr.GetValidUID()));
        Assert.Equal(60, open.Root.Battle.GetOrvPlayer()!.playerInfo.currentEnergy);
    }

    /// <summary>
    /// A soldier is no cast, and the list has no place 7, so these two do nothing. The explosion of
    /// player 7 goes off for free, while the own one costs 20 energy.
    /// </summary>
    [Theory]
    [InlineData(Soldier, 60, -1)]
    [InlineData("1001|-1|2:502;(30, 0, 20);(0, 0, 1);1;10;1;-1;130;0.4;7", 60, -1)]
    [InlineData("7|-1|2:502;(30, 0, 20);(0, 0, 1);1;10;1;-1;130;0.4;0", 60, 0)]
    [InlineData(Blast, 40, 0)]
    public void OnlyOwnCastsCostEnergy(string text, int energy, int lastSkill)
    {
        open.Root.Battle.RequestCast4RedCmd(text);

        Assert.Equal(energy, open.Root.Battle.GetOrvPlayer()!.playerInfo.currentEnergy);
        Assert.Equal(lastSkill, open.Root.SkillMgr.GetValidUID());
    }

    [Fact]
    public void ARecordIsPlayedUpToItsFirstDamage()
    {
        // The line that cannot be read ends the record. The soldier after it is due at 0 and would
        // show up as one unit too many from the start.
        File.WriteAllLines(
            System.IO.Path.Combine(folder, "mine.red"),
            [Soldier.Replace("12.5", "0"), Soldier.Replace("12.5", "0.5"), "damage", Soldier.Replace("12.5", "0")]);
        Record.Folder = folder;
        Record.Setup(RecordState.RS_PLAY, "mine.red");
        using LogCapture log = Log.Capture();
        Record.Initialize(open.Root);
        List<int> units = [];

        for (int tick = 0; tick < 5; tick++)
        {
            open.Root.Update(0.2f);
            units.Add(open.Units.UnitCount);
        }

        Assert.Single(log.Problems, problem => problem.StartsWith("load record failed: "));
        // The first tick plays what is due at 0. At 0.2 seconds a tick the next ones stand at 0.2,
        // 0.4 and 0.6, so the fourth is the first to reach 0.5.
        Assert.Equal([1, 1, 1, 2, 2], units);
    }

    /// <summary>What the battle does by itself, it does in a replay too.</summary>
    [Fact]
    public void OnlyWhatPlayersDoIsRecorded()
    {
        Record.Folder = folder;
        // Without a name the record goes to _tmp_record.red in the folder.
        Record.Setup(RecordState.RS_RECORD);
        Record.Initialize(open.Root);
        // This explosion at 40 follows from a unit's end, inside the battle, and must stay out of
        // the record. The one at 50 is set off by a listener to the messages, as a player's script
        // would do, and must be in it.
        OrvUnitMgr.DeleteHandle += (_, _) => Explode(40);
        open.Received = message =>
        {
            if (message is OrvCreateUnitMsg { SubCommands.Count: > 0 })
                Explode(50);
        };

        open.Add(SampleTables.Rifleman, 1, 10, 10).Destroy();
        open.Units.CreateGroupUnit4RedCmd(Record.Str2RedCmd(Soldier));
        Explode(30.123f);
        open.Run(2);
        // The file is read only after the record has been ended, which also sets the state back to
        // RS_NIL.
        Record.EndRecord();

        string[] lines = File.ReadAllLines(System.IO.Path.Combine(folder, "_tmp_record.red"));
        // Each line is cut at its first space, just behind the x of the place: 30.123 was written
        // as 30.12, and the answer to the message comes one tick later, at 0.05.
        Assert.Equal(
            ["1001|0|1:2001;(30.00,", "1001|0|2:502;(30.12,", "1001|0.05|2:502;(50.00,"],
            lines.Select(line => line[..line.IndexOf(' ')]));
        Assert.Equal(RecordState.RS_NIL, Record.State);

        void Explode(float x) => open.Root.SkillMgr.CreateExplode(502, new(x, 0, 0), default, 1, 0, 1, -1, 0, -1);
    }

    public void Dispose() => Directory.Delete(folder, true);
}
