using System.Text;
using Engine;

namespace Orvane;

/// <summary>
/// Player actions in a battle, as strings. A command is created without being executed, goes to every client, and is executed
/// there; or a whole battle's commands are kept in a file, and played again by a battle that starts the same.
/// </summary>
public partial class OrvRecordMgr : OrvManager
{
    public static readonly string _RecordTempFile = "_tmp_record.red";

    private const char CommandSeparator = '$';

    private List<RedCommand>? mCommands;
    private string mRecordFile = _RecordTempFile;

    /// <summary>Seconds of battle. A command is played in the first tick that begins when it was done, or later.</summary>
    private float mRealtimeSinceStartup;

    private int mPlayIndex = -1;

    public RecordState State { get; private set; }

    public OrvRoot Root => mRoot;

    /// <summary>Where records lie: with the player's other data.</summary>
    public string Folder
    {
        get => field ??= (Game.Folders ?? new Folders(AppDomain.CurrentDomain.FriendlyName)).Data;
        set;
    }

    /// <summary>
    /// What is done now is kept. What the battle does by itself within a tick isn't: a replay does it too.
    /// </summary>
    private bool IsKeeping => State == RecordState.RS_RECORD && mCommands is not null && !mRoot.IsTicking;

    private int OwnUid => mRoot.Battle.startInfo?.charaUid ?? 0;

    private string RecordPath => System.IO.Path.Combine(Folder, mRecordFile);

    /// <summary>
    /// Comes before <see cref="Initialize"/>, which a root has called already when its owner gets it: it has to be called again,
    /// and once the battle knows its player, since a record's commands of any other player act for the enemy.
    /// </summary>
    /// <param name="recordFile">The file to play; empty for the last one recorded.</param>
    public void Setup(RecordState state, string? recordFile = null)
    {
        State = state;
        mRecordFile = state == RecordState.RS_PLAY && !string.IsNullOrEmpty(recordFile) ? recordFile : _RecordTempFile;
    }

    public override void Initialize(OrvRoot root)
    {
        base.Initialize(root);
        mRealtimeSinceStartup = 0;
        if (State == RecordState.RS_RECORD)
            mCommands = [];
        if (State != RecordState.RS_PLAY)
            return;
        LoadRecord();
        mPlayIndex = 0;
    }

    public override void Clear()
    {
        (mCommands, mPlayIndex, State) = (null, -1, RecordState.RS_NIL);
    }

    public override void RLateUpdate(float _dt)
    {
        if (State != RecordState.RS_NIL)
            mRealtimeSinceStartup += _dt;
    }

    /// <summary>The command for a unit, which isn't made yet.</summary>
    public RedCommand CreateRecordSoldier(
        int id, Vector3 pos, Vector3 dir, int teamid, string? travelable_tags, float born_time, bool guideTarget,
        int initalState) => new RedCreateSoldier
        {
            id = id,
            pos = pos,
            dir = dir,
            teamid = teamid,
            CharaUid = OwnUid,
            travelable_tags = travelable_tags ?? "",
            born_time = born_time,
            guideTarget = guideTarget,
            initalState = initalState,
        };

    /// <summary>Keeps the command for a unit that was made just now, while recording.</summary>
    public void RecordSoldier(
        int id, Vector3 pos, Vector3 dir, int teamid, string? travelable_tags, float born_time, bool guideTarget,
        int initalState)
    {
        if (IsKeeping)
            Record(CreateRecordSoldier(id, pos, dir, teamid, travelable_tags, born_time, guideTarget, initalState));
    }

    /// <summary>The command for an explosion, which isn't made yet.</summary>
    /// <param name="castSkill">The slot of the player's skill that makes it; -1 for none.</param>
    public RedCommand CreateRecordGodSkill(
        int castSkill, int id, Vector3 pos, Vector3 dir, int teamid, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime) => new RedCreateSkill
        {
            castSkill = castSkill,
            id = id,
            pos = pos,
            dir = dir,
            teamid = teamid,
            CharaUid = OwnUid,
            weaponAntiDefense = weaponAntiDefense,
            attackWeaponCoef = attackWeaponCoef,
            damageType = damageType,
            inheritDamage = inheritDamage,
            subjoinTime = subjoinTime,
        };

    /// <summary>Keeps the command for an explosion, while recording.</summary>
    public void RecordGodSkill(
        int castSkill, int id, Vector3 pos, Vector3 dir, int teamid, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime)
    {
        if (IsKeeping)
        {
            Record(CreateRecordGodSkill(
                castSkill, id, pos, dir, teamid, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage,
                subjoinTime));
        }
    }

    public void Record(RedCommand? command)
    {
        if (command is null || State != RecordState.RS_RECORD || mCommands is null)
            return;
        command.RecordCurTime(mRealtimeSinceStartup);
        mCommands.Add(command);
    }

    /// <summary>
    /// The value as a replay will read it, when what is done now is kept; else the value itself. Who does something that
    /// is recorded uses these, or the replay would differ.
    /// </summary>
    public Vector3 AsRecorded(Vector3 value) => IsKeeping ? OrvRecordText.Round(value) : value;

    /// <inheritdoc cref="AsRecorded(Vector3)"/>
    public float AsRecorded(float value) => IsKeeping ? OrvRecordText.Round(value) : value;

    /// <summary>
    /// As <see cref="AsRecorded(Vector3)"/>, for the level of buffs, which has no field in the command strings.
    /// </summary>
    public int LevelAsRecorded(int inheritBuffLevel) => IsKeeping ? -1 : inheritBuffLevel;

    public string RedCmd2Str(RedCommand[] commands) => string.Join(CommandSeparator, commands.AsEnumerable());

    /// <summary>The commands in a string from other players. No commands at all when one of them is damaged.</summary>
    public RedCommand[] Str2RedCmd(string? text)
    {
        try
        {
            return [.. (text ?? "").Split(CommandSeparator).Select(Parse2CMD)];
        }
        catch (FormatException failure)
        {
            DebugUtils.LogError($"These are no commands: \"{text}\". {failure.Message}");
            return [];
        }
    }

    /// <summary>Reads one command. Those of other players always act for the enemy's side.</summary>
    /// <exception cref="FormatException">The string isn't a command.</exception>
    public RedCommand Parse2CMD(string text)
    {
        if (text.Split('|') is not [var uid, var time, var rest, ..] || rest.Split(':') is not [var type, var values, ..])
            throw new FormatException($"\"{text}\" lacks a part.");
        RedCommand command = (RedCmdType)RawTable.Whole<int>(type) switch
        {
            RedCmdType.RCT_Soldier => new RedCreateSoldier(),
            RedCmdType.RCT_Skill => new RedCreateSkill(),
            _ => throw new FormatException($"There is no command {type}."),
        };
        command.Parse(values);
        command.RecordCurTime(RawTable.Real(time));
        command.RecordCharaUid(RawTable.Whole<int>(uid));
        if (command.CharaUid != OwnUid)
            command.teamid = OrvUnitMgr.EnemyTeam;
        return command;
    }

    /// <summary>Reads one line of a record.</summary>
    /// <inheritdoc cref="Parse2CMD"/>
    public void Parse(string line) => mCommands?.Add(Parse2CMD(line));

    /// <summary>Whether the tables have what the commands make. They are played together or not at all.</summary>
    public bool CanPlay(RedCommand[] commands)
    {
        RedCommand? unknown = Array.Find(commands, command => !command.IsKnown(mRoot));
        if (unknown is not null)
            DebugUtils.LogError($"The tables lack what this command makes: {unknown}");
        return unknown is null;
    }

    /// <summary>The battle is over: writes the record.</summary>
    public void EndRecord()
    {
        if (State != RecordState.RS_RECORD || mCommands is null)
            return;
        try
        {
            DebugUtils.Log("Save Record : => " + RecordPath);
            if (File.Exists(RecordPath))
                File.SetAttributes(RecordPath, FileAttributes.Normal);
            string lines = string.Concat(mCommands.Select(command => $"{command}\n"));
            SafeFile.Write(RecordPath, Encoding.UTF8.GetBytes(lines));
            Clear();
        }
        catch (Exception failure) when (IsOfFile(failure))
        {
            DebugUtils.LogError("save record failed: " + failure.Message);
        }
    }

    /// <summary>Reads the record that is to be played, up to the first line that is damaged.</summary>
    public void LoadRecord()
    {
        if (State != RecordState.RS_PLAY)
            return;
        mCommands = [];
        try
        {
            foreach (string line in File.ReadLines(RecordPath))
                Parse(line);
        }
        catch (Exception failure) when (IsOfFile(failure) || failure is FormatException)
        {
            DebugUtils.LogError($"load record failed: {RecordPath} => {failure.Message}");
        }
    }

    /// <summary>Plays what is due.</summary>
    public void UpdatePlay()
    {
        if (State != RecordState.RS_PLAY || mCommands is null)
            return;
        while (mPlayIndex >= 0 && mPlayIndex < mCommands.Count &&
            mCommands[mPlayIndex].RedTime <= mRealtimeSinceStartup)
            mCommands[mPlayIndex++].Play(mRoot);
    }

    private static bool IsOfFile(Exception failure) =>
        failure is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException;
}
