/*
 * Turns the messages of each battle tick into storable records and back. AddMsg sorts a tick's
 * messages by class into the lists of one record and appends that to mAllMsg. Save encodes such a
 * list to disk, while Load decodes a file and hands it to PareMsg, where ReadTick rebuilds one
 * message list for each kind. Every ToRecord overload has a FromRecord counterpart, so a field
 * added to one must be added to the other, or it is lost on the way through a file.
 */
using Engine;
using ProtoMsg;
using Protocol;

namespace Orvane;

/// <summary>What a battle sent its views, tick by tick, as one record that can be stored and read again.</summary>
public class MsgDataList
{
    /// <summary>Grows with every tick that is added.</summary>
    public readonly CMsgList mAllMsg = new();

    /// <summary>Adds a tick. Only messages that draw the battle are kept: those of units, skills and the end.</summary>
    /// <param name="messages">A list for each kind.</param>
    public void AddMsg(uint index, IReadOnlyList<IEnumerable<IOrvMsgBase?>> messages)
    {
        // The type isn't set and stays 0, which ReadTick takes as a tick that holds all kinds.
        var tick = new CMsgList.Msg { index = index };
        foreach (IOrvMsgBase? message in messages.SelectMany(kind => kind))
        {
            // The class of the message decides, not its place in the outer list; null and other
            // classes match no case and are dropped.
            switch (message)
            {
                case OrvCreateUnitMsg units: tick.CreateUnit.Add(ToRecord(units)); break;
                case OrvUnitMsg unit: tick.Unit.Add(ToRecord(unit)); break;
                case OrvCreateSkillMsg skills: tick.CreateSkill.Add(ToRecord(skills)); break;
                case OrvSKillMsg skill: tick.Skill.Add(ToRecord(skill)); break;
                case OrvGlobalLevelMsg level: tick.GlobalLeve.Add(ToRecord(level)); break;
            }
        }
        // Added even when nothing matched, so a quiet tick still has its index in the record.
        mAllMsg.msg.Add(tick);
    }

    /// <summary>
    /// Encoding is finished before the write begins, so a failure to encode leaves the file at the
    /// path as it was. The only value returned is true; exceptions go on to the caller.
    /// </summary>
    public static bool Save(CMsgList list, string path)
    {
        Terminal.Print("开始序列化并导出文件……" + path);
        SafeFile.Write(System.IO.Path.GetFullPath(path), Codec.Encode(list));
        Terminal.Print("序列化完毕");
        return true;
    }

    /// <summary>The ticks of a file; null when there is no such file.</summary>
    /// <exception cref="InvalidDataException">The file holds something else.</exception>
    public static List<List<IOrvMsgBase>[]>? Load(string path) =>
        File.Exists(path) ? PareMsg(Codec.Decode<CMsgList>(File.ReadAllBytes(path))) : null;

    /// <summary>
    /// The ticks of a record, each a list for every kind of message. A tick whose type names a kind has only that; type 0
    /// has all, as ticks are written.
    /// </summary>
    public static List<List<IOrvMsgBase>[]> PareMsg(CMsgList list) =>
        [.. list.msg.Where(tick => Enum.IsDefined((CMsgType)tick.type)).Select(ReadTick)];

    public static Positions Vec3ToProtoPos(Vector3 vector) => new() { x = vector.X, y = vector.Y, z = vector.Z };

    /// <summary>
    /// A missing position becomes the origin, so readers can't tell it from a stored 0, 0, 0.
    /// </summary>
    public static Vector3 ProtoPosToVec3(Positions? position) =>
        position is null ? Vector3.Zero : new(position.x, position.y, position.z);

    /// <summary>
    /// Gives each kind its own list, empty at first, so a caller can index by kind and finds no
    /// null. A tick of type SDDM_UNIT_MSG, for instance, can fill only that slot; type 0 can fill
    /// all five that are read here.
    /// </summary>
    private static List<IOrvMsgBase>[] ReadTick(CMsgList.Msg tick)
    {
        // Slots are indexed by the number of a CMsgType, so each kind read below needs a number
        // under this count, or Read throws.
        var messages = new List<IOrvMsgBase>[OrvDefineDisMsgTypes.MsgTypes.Count];
        for (int kind = 0; kind < messages.Length; kind++)
            messages[kind] = [];
        Read(CMsgType.SDDM_CREATE_UNIT_MSG, tick.CreateUnit, FromRecord);
        Read(CMsgType.SDDM_UNIT_MSG, tick.Unit, FromRecord);
        Read(CMsgType.SDDM_CREATE_SKILL_MSG, tick.CreateSkill, FromRecord);
        Read(CMsgType.SDDM_SKILL_MSG, tick.Skill, FromRecord);
        Read(CMsgType.SDDM_GAMEOVER_MSG, tick.GlobalLeve, FromRecord);
        return messages;

        // AddRange runs the conversion at once, so the messages no longer depend on the record's
        // lists afterwards.
        void Read<T>(CMsgType kind, List<T> records, Func<T, IOrvMsgBase> read)
        {
            if (tick.type == 0 || tick.type == (uint)kind)
                messages[(int)kind].AddRange(records.Select(read));
        }
    }

    /// <summary>
    /// Negative ids survive the unsigned field, as casts are unchecked by default: -1 is stored as
    /// 4294967295, and the cast to int on reading makes it -1 again.
    /// </summary>
    private static CMsgBase Head(IOrvMsgBase message) =>
        new() { type = (uint)message.GetDisposeType(), unitID = (uint)message.GetEntityUID() };

    /// <summary>
    /// The count is stored as the message states it, not derived from the two command lists, and is
    /// read back the same way.
    /// </summary>
    private static CMsgCreateUnit ToRecord(OrvCreateUnitMsg message)
    {
        var record = new CMsgCreateUnit { msgbase = Head(message), unitCount = (uint)message.UnitCount };
        record.addCommands.AddRange(message.AddCommands.Select(ToRecord));
        record.subCommands.AddRange(message.SubCommands.Select(ToRecord));
        return record;
    }

    private static CMsgCreateUnit.Command ToRecord(OrvCreateUnitMsg.Command command) => new()
    {
        insID = (uint)command.InsID,
        tableID = (uint)command.TableID,
        teamID = (uint)command.TeamID,
        pos = Vec3ToProtoPos(command.pos),
        dir = Vec3ToProtoPos(command.dir),
    };

    /// <summary>
    /// The head isn't read back: the list in which the record lies already tells its kind.
    /// </summary>
    private static OrvCreateUnitMsg FromRecord(CMsgCreateUnit record)
    {
        var message = new OrvCreateUnitMsg { UnitCount = (int)record.unitCount };
        message.AddCommands.AddRange(record.addCommands.Select(FromRecord));
        message.SubCommands.AddRange(record.subCommands.Select(FromRecord));
        return message;
    }

    private static OrvCreateUnitMsg.Command FromRecord(CMsgCreateUnit.Command record) => new()
    {
        InsID = (int)record.insID,
        TableID = (int)record.tableID,
        TeamID = (int)record.teamID,
        pos = ProtoPosToVec3(record.pos),
        dir = ProtoPosToVec3(record.dir),
    };

    private static CMsgUnit ToRecord(OrvUnitMsg message) => new()
    {
        msgbase = Head(message),
        isImmediately = message.isImmediately,
        Scale = message.Scale,
        AnimState = (uint)message.AnimState,
        Pos = Vec3ToProtoPos(message.Pos),
        Dir = Vec3ToProtoPos(message.Dir),
    };

    /// <summary>
    /// The id comes from the head; a record without one gets 0.
    /// </summary>
    private static OrvUnitMsg FromRecord(CMsgUnit record) => new()
    {
        mUID = (int)(record.msgbase?.unitID ?? 0),
        isImmediately = record.isImmediately,
        Scale = record.Scale,
        AnimState = (int)record.AnimState,
        Pos = ProtoPosToVec3(record.Pos),
        Dir = ProtoPosToVec3(record.Dir),
    };

    private static CMsgCreateSkill ToRecord(OrvCreateSkillMsg message)
    {
        var record = new CMsgCreateSkill { msgbase = Head(message), skillCount = (uint)message.SkillCount };
        record.addCommands.AddRange(message.AddCommands.Select(ToRecord));
        record.subCommands.AddRange(message.SubCommands.Select(ToRecord));
        return record;
    }

    /// <summary>
    /// Skill commands store neither row nor team, unlike those of units.
    /// </summary>
    private static CMsgCreateSkill.Command ToRecord(OrvCreateSkillMsg.Command command) => new()
    {
        insID = (uint)command.InsID,
        pos = Vec3ToProtoPos(command.pos),
        dir = Vec3ToProtoPos(command.dir),
    };

    private static OrvCreateSkillMsg FromRecord(CMsgCreateSkill record)
    {
        var message = new OrvCreateSkillMsg { SkillCount = (int)record.skillCount };
        message.AddCommands.AddRange(record.addCommands.Select(FromRecord));
        message.SubCommands.AddRange(record.subCommands.Select(FromRecord));
        return message;
    }

    private static OrvCreateSkillMsg.Command FromRecord(CMsgCreateSkill.Command record) => new()
    {
        InsID = (int)record.insID,
        pos = ProtoPosToVec3(record.pos),
        dir = ProtoPosToVec3(record.dir),
    };

    private static CMsgSkill ToRecord(OrvSKillMsg message) => new()
    {
        msgbase = Head(message),
        EffectID = message.EffectID,
        isImmediately = message.isImmediately,
        Pos = Vec3ToProtoPos(message.Pos),
        Dir = Vec3ToProtoPos(message.Dir),
    };

    private static OrvSKillMsg FromRecord(CMsgSkill record) => new()
    {
        mUID = (int)(record.msgbase?.unitID ?? 0),
        EffectID = record.EffectID,
        isImmediately = record.isImmediately,
        Pos = ProtoPosToVec3(record.Pos),
        Dir = ProtoPosToVec3(record.Dir),
    };

    private static CMsgGlobalLeve ToRecord(OrvGlobalLevelMsg message) => new()
    {
        msgbase = Head(message),
        mCommand = new() { GameOver = (int)message.mCommand.cmdGameOver },
    };

    /// <summary>
    /// A record without a command reads as the result numbered 0. The cast lets numbers through
    /// that GameResoult doesn't name.
    /// </summary>
    private static OrvGlobalLevelMsg FromRecord(CMsgGlobalLeve record)
    {
        var message = new OrvGlobalLevelMsg();
        message.mCommand.cmdGameOver = (OrvGlobalLevelMsg.GameResoult)(record.mCommand?.GameOver ?? 0);
        return message;
    }
}
