/*
 * Checks that battle messages survive being saved to a dump and loaded again. A battle's Received
 * handler passes each message to MsgDataList and keeps the text that Tell makes of it; the loaded
 * ticks, put through Tell once more, must give the same texts in the same order. A list built by
 * hand covers ticks whose type picks one kind of message. Both tests unpack ticks with Only, which
 * expects a single message in each.
 */
using ProtoMsg;
using static Orvane.OrvGlobalLevelMsg.GameResoult;

namespace Orvane.Tests.Battle.Flow;

public sealed class MsgDataListTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    [Fact]
    public void ADumpTellsWhatTheViewsWereTold()
    {
        var dump = new MsgDataList();
        List<string> told = [];
        var battle = new BattleField();
        battle.Received = message =>
        {
            // Each message becomes a tick of its own, numbered by the texts so far, so that Only
            // can take it out again.
            dump.AddMsg((uint)told.Count, [[message, null]]);
            told.Add(Tell(message));
        };
        battle.Add(SampleTables.Rifleman, 1, 10, 20);
        battle.Root.SkillMgr.CreateExplode(502, new(30, 0, 20), new(0, 0, 1), 1, 0, 1, -1, 0, -1);
        battle.Root.Orv2Qor.Collect(new OrvGlobalLevelMsg { mCommand = { cmdGameOver = GOERESULT_LOSE } });
        battle.Run(4);
        // Nothing here makes the dumps folder, so Save has to.
        string path = System.IO.Path.Combine(folder, "dumps", "battle.bytes");

        Assert.True(MsgDataList.Save(dump.mAllMsg, path));

        // The first word is the dispose type, so this counts kinds; without it the next comparison
        // could pass with a kind missing.
        Assert.Equal(5, told.Select(line => line.Split(' ')[0]).Distinct().Count());
        Assert.Equal(told, MsgDataList.Load(path)!.Select(tick => Tell(Only(tick))));
        Assert.Null(MsgDataList.Load(path + "2"));
    }

    /// <summary>Other writers make a tick of each kind of message.</summary>
    [Fact]
    public void ATickMayHoldOneKindOnly()
    {
        var list = new CMsgList();
        // The ticks differ in type alone, yet of three that hold a unit and a skill entry two come
        // back, one with the unit and one with the skill: the type decides what is read, and a
        // tick may be left out.
        foreach (uint type in new uint[] { 1, 7, 3 })
        {
            var tick = new CMsgList.Msg { type = type };
            tick.Unit.Add(new());
            tick.Skill.Add(new());
            list.msg.Add(tick);
        }

        var read = MsgDataList.PareMsg(list);

        Assert.Equal([typeof(OrvUnitMsg), typeof(OrvSKillMsg)], read.Select(tick => Only(tick).GetType()));
    }

    public void Dispose() => Directory.Delete(folder, true);

    private static IOrvMsgBase Only(List<IOrvMsgBase>[] tick) => tick.SelectMany(kind => kind).Single();

    private static string Tell(IOrvMsgBase message) => $"{message.GetDisposeType()} {message.GetEntityUID()} " + message switch
    {
        OrvCreateUnitMsg units => $"{units.UnitCount} " + string.Join(' ', units.AddCommands.Concat(units.SubCommands)
            .Select(unit => $"{unit.InsID} {unit.TableID} {unit.TeamID} {unit.pos} {unit.dir}")),
        OrvUnitMsg unit => $"{unit.isImmediately} {unit.Scale} {unit.AnimState} {unit.Pos} {unit.Dir}",
        OrvCreateSkillMsg skills => $"{skills.SkillCount} " + string.Join(' ', skills.AddCommands.Concat(skills.SubCommands)
            .Select(skill => $"{skill.InsID} {skill.pos} {skill.dir}")),
        OrvSKillMsg skill => $"{skill.EffectID} {skill.isImmediately} {skill.Pos} {skill.Dir}",
        OrvGlobalLevelMsg level => $"{level.mCommand.cmdGameOver}",
        _ => "",
    };
}
