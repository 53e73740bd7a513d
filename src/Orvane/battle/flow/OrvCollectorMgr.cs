/*
 * Gathers totals and usage counts during a battle and turns them into one PVEBattleResult. Other
 * code reports through the Add methods, which only change counters and dictionaries; rows of the
 * tables go through the nested Uses class, which counts them by key. ToProtoMsg reads it all and
 * also counts the remaining hit points from the unit manager, so it must run while the surviving
 * units are still there. Clear empties every counter, and without it a second battle would add to
 * the first.
 */
using ProtoMsg;

namespace Orvane;

/// <summary>
/// The battle's statistics: what the player spent and made, and which rows of the tables took part. The server checks a
/// battle's end by them.
/// </summary>
public class OrvCollectorMgr : OrvManager
{
    /// <summary>
    /// By team, one entry for each unit reported: rows 7, 7 and 9 stay as 7, 7, 9 and aren't summed
    /// up.
    /// </summary>
    private readonly OrderedDictionary<int, List<uint>> mCreateUnitCount = [];
    /// <summary>
    /// Ordered, because the report lists the skills in the order of their first cast.
    /// </summary>
    private readonly OrderedDictionary<int, uint> mCreateGodSkillCount = [];
    /// <summary>
    /// Only looked up by skill, never walked through, so its order doesn't matter.
    /// </summary>
    private readonly Dictionary<int, List<uint>> mGodSkillExplodes = [];
    /// <summary>
    /// The shortest cooldown seen for each skill: reports of 8, 5 and 6 leave 5.
    /// </summary>
    private readonly Dictionary<int, float> mGodSkillCd = [];
    private readonly Uses<OrvUnitData> mUnits = new();
    private readonly Uses<OrvUnitBonus> mBonuses = new();
    private readonly Uses<OrvUnitDefenseData> mDefenses = new();
    private readonly Uses<OrvSkillWeaponData> mWeapons = new();
    private readonly Uses<OrvSkillExplodeData> mExplosions = new();
    private readonly Uses<OrvSkillBuffData> mBuffs = new();
    private int mCostBullet;
    private float mPlayerCreateUnitHP;
    private float mPlayerEndUnitRemainHP;

    /// <summary>
    /// Nothing here needs a tick; all data comes in through calls.
    /// </summary>
    public override bool EnableRootUpdate() => false;

    public override void Clear()
    {
        (mCostBullet, mPlayerCreateUnitHP, mPlayerEndUnitRemainHP) = (0, 0, 0);
        mCreateUnitCount.Clear();
        mCreateGodSkillCount.Clear();
        mGodSkillExplodes.Clear();
        mGodSkillCd.Clear();
        mUnits.Clear();
        mBonuses.Clear();
        mDefenses.Clear();
        mWeapons.Clear();
        mExplosions.Clear();
        mBuffs.Clear();
    }

    public void AddCostBullet(int bullets) => mCostBullet += bullets;

    public void AddPlayerCreateUnitHP(float hp) => mPlayerCreateUnitHP += hp;

    /// <summary>
    /// Whatever is added from outside is dropped when CollentEndPlayerUnit starts again from 0.
    /// </summary>
    public void AddPlayerEndUnitRemainHP(float hp) => mPlayerEndUnitRemainHP += hp;

    /// <param name="teamId">0 for what the player deployed, which is counted for its team too.</param>
    public void AddUnitCount(int teamId, int rowId)
    {
        if (!mCreateUnitCount.TryGetValue(teamId, out List<uint>? rows))
            mCreateUnitCount.Add(teamId, rows = []);
        rows.Add((uint)rowId);
    }

    /// <summary>
    /// A skill not yet known counts as 0, so its first cast stores 1. Later casts keep its place in
    /// the order.
    /// </summary>
    public void AddGodSkillCount(int skillRow) =>
        mCreateGodSkillCount[skillRow] = mCreateGodSkillCount.GetValueOrDefault(skillRow) + 1;

    /// <summary>
    /// Explosions reach the report only if AddGodSkillCount has counted the same skill, since
    /// ToProtoMsg goes through the casts.
    /// </summary>
    public void AddGodSkillExplode(int skillRow, int explosionRow)
    {
        if (!mGodSkillExplodes.TryGetValue(skillRow, out List<uint>? explosions))
            mGodSkillExplodes.Add(skillRow, explosions = []);
        explosions.Add((uint)explosionRow);
    }

    /// <summary>Keeps the shortest.</summary>
    public void AddGodSkillCd(int skillRow, float cooldown) =>
        mGodSkillCd[skillRow] = Math.Min(cooldown, mGodSkillCd.GetValueOrDefault(skillRow, cooldown));

    /// <summary>
    /// Null data gives a null key, which Uses.Add ignores, so callers needn't check. The same holds
    /// for the methods below that take their key from the row.
    /// </summary>
    public void AddUnitData(OrvUnitData? data) => mUnits.Add(data?._unitTableId, data);

    /// <summary>
    /// The key is the unit's, as the report names the unit beside its bonus; a null bonus isn't
    /// counted.
    /// </summary>
    public void AddBonusDatas(int unitId, OrvUnitBonus? bonus) => mBonuses.Add(unitId, bonus);

    public void AddDefenseData(OrvUnitDefenseData? data) => mDefenses.Add(data?._unitDefenseTableId, data);

    public void AddSkillWeaponData(OrvSkillWeaponData? data) => mWeapons.Add((int?)data?.id, data);

    public void AddSkillExplodeData(OrvSkillExplodeData? data) => mExplosions.Add((int?)data?.id, data);

    public void AddSkillBuffData(OrvSkillBuffData? data) => mBuffs.Add((int?)data?.id, data);

    /// <summary>Counts the hit points that the player's groups have left.</summary>
    public void CollentEndPlayerUnit()
    {
        // Starting from 0 lets the report be made more than once without counting units twice.
        mPlayerEndUnitRemainHP = 0;
        OrvUnitMgr units = mRoot.UnitMgr;
        for (int i = 0; i < units.UnitCount; i++)
        {
            // usePopulation picks out the units to count; the pattern also skips null.
            if (units.GetUnit(i) is { usePopulation: true } unit)
                AddPlayerEndUnitRemainHP(unit.UnitAttribute.HP);
        }
    }

    public PVEBattleResult ToProtoMsg()
    {
        // Must come first: the initializer below copies the sum that this call works out.
        CollentEndPlayerUnit();
        var result = new PVEBattleResult
        {
            costBullet = (uint)mCostBullet,
            playerCreateUnitHP = mPlayerCreateUnitHP,
            playerEndUnitRemainHP = mPlayerEndUnitRemainHP,
        };
        foreach ((int team, List<uint> rows) in mCreateUnitCount)
        {
            var count = new PBTeamCount { teamId = (uint)team };
            count.unitLists.AddRange(rows);
            result.teamCouns.Add(count);
        }
        foreach ((int skill, uint casts) in mCreateGodSkillCount)
            result.godskillCounts.Add(ReportSkill(skill, casts));
        // Report can't reach the count field itself, because the record types are unrelated to it;
        // each call passes a setter.
        mUnits.Report(result.unitDatas, (_, row) => row.ToProtoMsg(), (record, count) => record.count = count);
        mBonuses.Report(result.bonusData, (unit, bonus) => bonus.ToProtoMsg(unit), (record, count) => record.count = count);
        mDefenses.Report(result.defenseDatas, (_, row) => row.ToProtoMsg(), (record, count) => record.count = count);
        mWeapons.Report(result.weaponDatas, (_, row) => row.ToProtoMsg(), (record, count) => record.count = count);
        mExplosions.Report(result.explodeDatas, (_, row) => row.ToProtoMsg(), (record, count) => record.count = count);
        mBuffs.Report(result.buffDatas, (_, row) => row.ToProtoMsg(), (record, count) => record.count = count);
        return result;
    }

    private PBGodSkillCount ReportSkill(int skill, uint casts)
    {
        // A skill that waits again after its cast showed no cooldown; 0 would look like cheating.
        if (!mGodSkillCd.TryGetValue(skill, out float cooldown))
            cooldown = mRoot.TableMgr.GetGodSkillData(skill)?.cooldown ?? 0;
        // The cast cuts off fractions, so a cooldown of 7.9 is reported as 7.
        var count = new PBGodSkillCount
        {
            godSkillId = (uint)skill,
            godSkillCount = casts,
            godSkillCd = (uint)cooldown,
        };
        // A skill without explosions gets an empty list, since AddRange would throw on null.
        count.godSkillExplodeId.AddRange(mGodSkillExplodes.GetValueOrDefault(skill, []));
        return count;
    }

    /// <summary>Rows of one kind, in the order of their first use, and how often each was used.</summary>
    private sealed class Uses<T> where T : class
    {
        private readonly OrderedDictionary<int, Use> uses = [];

        /// <summary>
        /// The first row seen for a key is kept; later calls with that key only raise the count,
        /// even if they bring another object.
        /// </summary>
        public void Add(int? key, T? row)
        {
            if (key is not { } known || row is null)
                return;
            if (!uses.TryGetValue(known, out Use? use))
                uses.Add(known, use = new(row));
            use.Count++;
        }

        /// <summary>
        /// Rows are converted only now, so a record shows the row as it stands at the report, not
        /// at its first use.
        /// </summary>
        public void Report<TRecord>(List<TRecord> records, Func<int, T, TRecord> record, Action<TRecord, uint> count)
        {
            foreach ((int key, Use use) in uses)
            {
                records.Add(record(key, use.Row));
                count(records[^1], use.Count);
            }
        }

        public void Clear() => uses.Clear();

        /// <summary>
        /// A class, so that raising Count changes the stored entry; a struct would have to be
        /// written back.
        /// </summary>
        private sealed class Use(T row)
        {
            public readonly T Row = row;
            public uint Count;
        }
    }
}
