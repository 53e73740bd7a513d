using Engine;

namespace Orvane;

/// <summary>
/// The battle's shots, explosions and buffs. All of them act in the late update, after the units. A skill's number is its index
/// in the list, renewed in every tick.
/// </summary>
public class OrvSkillMgr : OrvManager, IOrvEntityMgr
{
    private readonly List<OrvSkill> mSkills = [];
    private readonly OrvDefineSkillTypes mDefineTypes = new();
    private readonly OrvCreateSkillMsg mSer2CliMsg = new();

    // What is wrong with the tables is logged once, not at each shot.
    private readonly HashSet<IOrvEntityData> rowsWithoutAsset = [];
    private readonly HashSet<int> missingExplosions = [];

    public OrvCollectorMgr? CollectorMgr => field ??= mRoot.GetMgr<OrvCollectorMgr>();

    /// <summary>What the explosion at work has found. Only one hits at a time.</summary>
    internal List<OrvCollider> ExplosionHits { get; } = [];

    private OrvTableData<OrvSkillExplodeData>? ExplodeDatas => field ??= mRoot.TableMgr.GetTable<OrvSkillExplodeData>();
    private OrvTableData<OrvSkillBuffData>? BuffDatas => field ??= mRoot.TableMgr.GetTable<OrvSkillBuffData>();
    private Dictionary<(int Weapon, int Armour), fInt> Coefs => field ??= ReadCoefs();

    public override void Clear()
    {
        while (mSkills.Count > 0)
            RemoveAt(mSkills.Count - 1);
        mSer2CliMsg.Clear();
    }

    public override void RLateUpdate(float _dt)
    {
        // Skills may come while the list is walked; they take part at once.
        for (int i = 0; i < mSkills.Count;)
        {
            OrvSkill skill = mSkills[i];
            if (!skill.IsValid)
            {
                RemoveAt(i);
                continue;
            }
            skill.UpdateUID(i);
            if (skill.RefCmd is not null)
            {
                skill.RefCmd.InsID = i;
                skill.RefCmd = null;
            }
            skill.Update(_dt);
            skill.CollectMsg();
            i++;
        }
        mSer2CliMsg.SkillCount = mSkills.Count;
        mRoot.Orv2Qor.Collect(mSer2CliMsg);
    }

    public override void ClearMsg() => mSer2CliMsg.Clear();

    public IOrvAITypeSearcher? GetSearcher() => mDefineTypes;

    public int GetValidUID() => mSkills.Count - 1;

    public OrvRoot GetRoot() => mRoot;

    /// <summary>For callers that know only entities.</summary>
    /// <param name="en_id">Not used: the row has all that is needed.</param>
    /// <param name="paras">Position, direction, row; then what <see cref="OrvSkill.skillParam.From"/> takes third.</param>
    public OrvEntity? CreateEntity(int en_id, object[] paras)
    {
        if (paras.Length < 3 || paras[2] is not IOrvEntityData row)
            return null;
        OrvSkill.skillParam param = OrvSkill.skillParam.From([.. paras[..2], .. paras[3..]]);
        param.data = row;
        return CreateSkill(en_id, param);
    }

    /// <param name="en_id">Not used: the row has all that is needed.</param>
    /// <param name="param">Stays the caller's.</param>
    public OrvSkill CreateSkill(int en_id, OrvSkill.skillParam param)
    {
        OrvSkill skill = ObjectPool<OrvSkill>.Claim();
        mSkills.Add(skill);
        param.mgr = this;
        skill.InitSkill(param);
        skill.AIer.ActiveAI();
        Announce(skill, param);
        return skill;
    }

    /// <summary>An explosion of a unit. Null when there is no such row.</summary>
    public OrvSkillExplode? CreateExplode(
        int id, Vector3 pos, OrvUnit originator, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, int inheritBuffLevel)
    {
        OrvSkill.skillParam param = ObjectPool<OrvSkill.skillParam>.Claim();
        (param.curPos, param.targetPos, param.originator) = (pos, originator.CurPos, originator);
        SetDamage(param, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
        return CreateExplode(id, param);
    }

    /// <summary>An explosion that no unit made, for a team. Null when there is no such row.</summary>
    public OrvSkillExplode? CreateExplode(
        int id, Vector3 pos, Vector3 dir, int team_id, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, float subjoinTime, int inheritBuffLevel = -1)
    {
        OrvRecordMgr record = mRoot.RecordMgr;
        (pos, dir) = (record.AsRecorded(pos), record.AsRecorded(dir));
        (weaponAntiDefense, attackWeaponCoef) = (record.AsRecorded(weaponAntiDefense), record.AsRecorded(attackWeaponCoef));
        (inheritDamage, subjoinTime) = (record.AsRecorded(inheritDamage), record.AsRecorded(subjoinTime));
        inheritBuffLevel = record.LevelAsRecorded(inheritBuffLevel);
        record.RecordGodSkill(
            -1, id, pos, dir, team_id, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, subjoinTime);
        OrvSkill.skillParam param = ObjectPool<OrvSkill.skillParam>.Claim();
        (param.curPos, param.targetPos, param.teamid, param.subjoinTime) = (pos, dir, team_id, subjoinTime);
        SetDamage(param, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
        return CreateExplode(id, param);
    }

    /// <summary>The command for an explosion, which isn't made yet.</summary>
    public OrvRecordMgr.RedCommand CreateExplode2RedCmd(
        int castSkill, int id, Vector3 pos, Vector3 dir, int team_id, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime) => mRoot.RecordMgr.CreateRecordGodSkill(
            castSkill, id, pos, dir, team_id, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, subjoinTime);

    /// <summary>Puts a buff on a unit; the unit's attribute asks for it.</summary>
    public OrvSkillBuff? CreateBuff(
        OrvSkillBuffData data, OrvUnit unit, float weaponAntiDefense, float attackWeaponCoef, int damageType,
        float inheritDamage, int inheritBuffLevel)
    {
        OrvSkill.skillParam param = ObjectPool<OrvSkill.skillParam>.Claim();
        (param.curPos, param.targetPos, param.originator, param.data) = (unit.CurPos, unit.CurPos, unit, data);
        SetDamage(param, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel);
        var buff = CreateAndRelease(param).AIer.GetAI(0) as OrvSkillBuff;
        CollectorMgr?.AddSkillBuffData(data);
        return buff;
    }

    /// <summary>Asks a unit to take a buff. The buff's type, or -1 when it is refused.</summary>
    public int CreateBuff(
        int id, OrvUnit target, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        OrvSkillBuffData? data = GetBuffData(id);
        if (!target.UnitAttribute.AddBuff(
            data, weaponAntiDefense, attackWeaponCoef, damageType, inheritDamage, inheritBuffLevel))
            return -1;
        // A new buff counts twice, one that only restarts once: servers check reports that say so.
        CollectorMgr?.AddSkillBuffData(data);
        return data!._wBuffType;
    }

    public OrvSkillExplodeData? GetExplodeData(int id) => ExplodeDatas?.GetData(id);

    public OrvSkillBuffData? GetBuffData(int id) => BuffDatas?.GetData(id);

    /// <summary>How much a type of damage does to a type of armour; 1 for what no row names.</summary>
    public fInt GetCoef(int weapontype, int defensetype) =>
        Coefs.TryGetValue((weapontype, defensetype), out fInt coef) ? coef : 1;

    public void DestroyEntity(OrvSkill? skill)
    {
        int index = skill is null ? -1 : mSkills.IndexOf(skill);
        if (index >= 0)
            RemoveAt(index);
    }

    private static void SetDamage(
        OrvSkill.skillParam param, float weaponAntiDefense, float attackWeaponCoef, int damageType, float inheritDamage,
        int inheritBuffLevel)
    {
        (param.weaponAntiDefense, param.attackWeaponCoef) = (weaponAntiDefense, attackWeaponCoef);
        (param.damageType, param.inheritDamage) = (damageType, inheritDamage);
        param.inheritBuffLevel = inheritBuffLevel;
    }

    private OrvSkillExplode? CreateExplode(int id, OrvSkill.skillParam param)
    {
        if (GetExplodeData(id) is not { } row)
        {
            if (missingExplosions.Add(id))
                DebugUtils.LogError($"There is no explosion {id}");
            ObjectPool<OrvSkill.skillParam>.Release(param);
            return null;
        }
        param.data = row;
        var explosion = CreateAndRelease(param).AIer.GetAI(0) as OrvSkillExplode;
        CollectorMgr?.AddSkillExplodeData(row);
        return explosion;
    }

    private OrvSkill CreateAndRelease(OrvSkill.skillParam param)
    {
        OrvSkill skill = CreateSkill(0, param);
        ObjectPool<OrvSkill.skillParam>.Release(param);
        return skill;
    }

    /// <summary>Announces a new skill to the views.</summary>
    private void Announce(OrvSkill skill, OrvSkill.skillParam param)
    {
        string asset = skill.GetPrefabName();
        if (asset.Length == 0 && rowsWithoutAsset.Add(skill.Data!))
            Log.Error("MISS: Skill Asset " + skill.Name);
        OrvCreateSkillMsg.Command command = ObjectPool<OrvCreateSkillMsg.Command>.Claim();
        command.TeamID = param.teamid < 0 ? param.originator?.uTeamId ?? param.teamid : param.teamid;
        (command.pos, command.dir) = (param.curPos, param.targetPos);
        (command.SubjoinTime, command.assetName) = ((float)(fInt)param.subjoinTime, asset);
        mSer2CliMsg.AddCommands.Add(command);
        skill.RefCmd = command;
    }

    private void RemoveAt(int index)
    {
        OrvSkill skill = mSkills[index];
        OrvCreateSkillMsg.Command command;
        if (skill.RefCmd is not null)
        {
            // It hasn't been announced yet, and now never will be.
            command = skill.RefCmd;
            mSer2CliMsg.AddCommands.Remove(command);
            ObjectPool<OrvCreateSkillMsg.Command>.Release(command);
        }
        else
        {
            command = ObjectPool<OrvCreateSkillMsg.Command>.Claim();
            command.InsID = skill.UID;
            mSer2CliMsg.SubCommands.Add(command);
        }
        mSkills.RemoveAt(index);
        skill.Destroy();
        ObjectPool<OrvSkill>.Release(skill);
    }

    private Dictionary<(int, int), fInt> ReadCoefs()
    {
        Dictionary<(int, int), fInt> coefs = [];
        foreach (OrvUnitTypeCoefData row in mRoot.TableMgr.GetTable<OrvUnitTypeCoefData>()?.Data.Values ?? [])
        {
            List<int> types = OrvRowText.Integers(row._defenseType, '_');
            if (types.Count != 2 || !coefs.TryAdd((types[0], types[1]), row._damageCoef))
                DebugUtils.LogError($"The damage coefficient {row.id} is for no types, or for those of another one");
        }
        return coefs;
    }
}
