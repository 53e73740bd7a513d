using System.Globalization;
using System.Text;

namespace Orvane.SLGPVP;

/// <summary>
/// Resolves an army battle between an attacking and a defending camp. The same players, tuning, skills and seed give
/// the same battle everywhere, attack for attack, so every draw and every rounding counts. One object a battle.
/// </summary>
public partial class OrvSLGPvP
{
    private const int MostRounds = 200;

    /// <summary>Room for the one line that every battle writes.</summary>
    private const int HeaderLength = 64;

    /// <summary>Only these slots count for <see cref="Magic_Factor"/>: the towers stand behind them.</summary>
    private const int TroopSlots = 6;

    public float Magic_Factor = 1;

    /// <summary>The heroes' skills by id.</summary>
    public IReadOnlyDictionary<int, OrvSLGSkillData>? SkillDataMap;

    private readonly StringBuilder mLog = new(HeaderLength);
    private int mSkillRound;

    /// <summary>The settlement writes into <see cref="Log"/>, unless the battle was started without one.</summary>
    private bool mEnableLog = true;

    /// <summary>The number of attacks at which the last skill round started.</summary>
    private int mCurSkillRound = -1;

    /// <summary>Starts a round of hero skills and returns its log text.</summary>
    public delegate string OnRoundStartCallBack(int skill_round, int attack_round);

    /// <summary>Attacks so far, over all rounds.</summary>
    public int AttackRound { get; private set; }

    public string Log => mLog.ToString();

    /// <summary>Resolves and settles a whole battle. Returns the attacking and the defending camp.</summary>
    /// <param name="strAConfig">The attackers' revive and injured rate, such as "0.5,0.2"; empty for none.</param>
    /// <param name="strDConfig">The same for the defenders.</param>
    public OrvSLGCamp[] StartBattle(
        OrvSLGPlayer[] players, uint random_seed, bool enable_log,
        string strAConfig, string strDConfig, string strPhalanxCfg)
    {
        // A rate that can't be read must not show only after the battle.
        SettlementRates.Parse(strAConfig);
        SettlementRates.Parse(strDConfig);
        mEnableLog = enable_log;
        mLog.Append(CultureInfo.InvariantCulture, $" strAConfig :{strAConfig}  strDConfig:{strDConfig} strPhalanxCfg:{strPhalanxCfg}");
        var random = new OrvRandom((int)random_seed);
        OrvSLGCamp[] camps = GeneratePhalanx(players, "");
        if (enable_log)
            mLog.Append(PrintHero(players));
        var skills = new OrvSLGSKillMgr(camps, SkillDataMap, random) { EnableLog = enable_log };
        skills.ActiveHeroSkill(camps);
        foreach (OrvSLGCamp camp in camps)
            camp.Start();

        (OrvSLGCamp attackers, OrvSLGCamp defenders) = (camps[0], camps[1]);
        if (enable_log)
            mLog.Append("--------------------回合--------------------\n" + PrintCamps(attackers) + PrintCamps(defenders));
        OnRoundStartCallBack onRoundStart = skills.AccountSkill;
        OrvSLGCamp.OnAttackCallBack onAttack = skills.OnAttackTimes;
        for (int round = 0; !CheckRoundEnd(camps, round); round++)
            mLog.Append(Round(attackers, defenders, round, random, enable_log, onRoundStart, onAttack));

        if (enable_log)
            mLog.Append(PrintRevertParas());
        Settle(camps, strAConfig, strDConfig);
        if (enable_log)
            mLog.Append(PrintSettlement(players)).Append(PrintDraws(random));
        skills.Destroy();
        return camps;
    }

    /// <summary>Builds the attacking and the defending camp.</summary>
    public OrvSLGCamp[] GeneratePhalanx(OrvSLGPlayer[] players, string strPhalanxCfg)
    {
        var camps = new OrvSLGCamp?[2];
        foreach (OrvSLGPlayer player in players)
        {
            if (player.IsDefend is not (0 or 1))
                throw new ArgumentException(
                    $"Player {player.uid} stands on side {player.IsDefend}; it must attack (0) or defend (1).");
            if (camps[player.IsDefend] is null)
                (camps[player.IsDefend] = new OrvSLGCamp()).FillPhalanx4Camp(player, strPhalanxCfg);
            camps[player.IsDefend]!.EnterCamp(player);
        }
        if (camps is not [{ } attackers, { } defenders])
            throw new ArgumentException($"No player {(camps[0] is null ? "attacks" : "defends")}: a battle needs both.");

        int troops = 0;
        for (int slot = 0; slot < TroopSlots; slot++)
            troops += (attackers[slot] is null ? 0 : 1) + (defenders[slot] is null ? 0 : 1);
        Magic_Factor = (MagicHurtFactor6 + troops) / MagicHurtFactor14;
        attackers.Magic_Factor = Magic_Factor;
        defenders.Magic_Factor = Magic_Factor;
        return camps!;
    }

    /// <summary>
    /// One round: the camps take turns, the defenders first, and each slot attacks once. A slot that can't attack
    /// leaves the turn to the next. Returns the round's log text.
    /// </summary>
    public string Round(
        OrvSLGCamp? ACamp, OrvSLGCamp? DCamp, int RoundCount, OrvRandom random, bool enable_log,
        OnRoundStartCallBack? OnRoundStart, OrvSLGCamp.OnAttackCallBack? OnAttack)
    {
        if (ACamp is null || DCamp is null)
            return "";
        ACamp.ResetBeatBack();
        DCamp.ResetBeatBack();
        string log = "";
        int attackerSlot = 0, defenderSlot = 0;
        bool attackersTurn = false;
        while (attackerSlot < OrvSLGCamp.SlotCount || defenderSlot < OrvSLGCamp.SlotCount)
        {
            if (EndsBySkills())
                break;
            if (attackersTurn)
                attackersTurn = !TakeTurn(ACamp, DCamp, ref attackerSlot);
            if (EndsBySkills())
                break;
            if (!attackersTurn)
                attackersTurn = TakeTurn(DCamp, ACamp, ref defenderSlot);
        }
        return log;

        // Skills act before the first attack and after every second one.
        bool EndsBySkills()
        {
            if (AttackRound % 2 != 0 || AttackRound == mCurSkillRound)
                return false;
            mSkillRound++;
            mCurSkillRound = AttackRound;
            log += OnRoundStart?.Invoke(mSkillRound, AttackRound);
            return !ACamp.CheckLived() || !DCamp.CheckLived();
        }

        // True when the turn passes to the other camp.
        bool TakeTurn(OrvSLGCamp camp, OrvSLGCamp enemy, ref int slot)
        {
            if (slot >= OrvSLGCamp.SlotCount)
                return true;
            bool attacked = camp.Attack(
                slot, enemy, RoundCount == 0, enable_log, random, out bool extra, out string text, OnAttack);
            if (attacked)
                AttackRound++;
            if (attacked && enable_log)
                log += FormattableString.Invariant($"【回合   】{RoundCount} ---- {AttackRound}\n{text}\n")
                    + PrintCamps(camp) + PrintCamps(enemy);
            camp.EnterExtraAttack = extra;
            if (extra)
                return false;
            slot++;
            return attacked;
        }
    }

    /// <summary>Whether the battle is over: a camp has fallen, or both have lasted to the last round.</summary>
    public bool CheckRoundEnd(OrvSLGCamp[] camps, int RoundCount)
    {
        foreach (OrvSLGCamp camp in camps)
            if (!camp.CheckLived())
                return true;
        return RoundCount >= MostRounds;
    }

    /// <summary>After the last round: survivors recover, then losses and kills are counted.</summary>
    internal void Settle(OrvSLGCamp[] camps, string strAConfig, string strDConfig)
    {
        foreach (OrvSLGCamp camp in camps)
        {
            camp.isLived = camp.CheckLived();
            camp.Revert(GetResultRevertPer(camp, AttackRound));
        }
        Account(camps, strAConfig, strDConfig);
    }

    /// <summary>
    /// Turns lost hit points into dead, kills, revived and injured soldiers. Once a battle: a second time would add to
    /// the first.
    /// </summary>
    public void Account(OrvSLGCamp[] camps, string strAConfig, string strDConfig)
    {
        SettlementRates attackerRates = SettlementRates.Parse(strAConfig);
        SettlementRates defenderRates = SettlementRates.Parse(strDConfig);
        (OrvSLGCamp attackers, OrvSLGCamp defenders) = (camps[0], camps[1]);
        var scratch = new Dictionary<uint, long>();
        attackers.CalDeadAccount(scratch);
        defenders.CalDeadAccount(scratch);
        attackers.CalKillAccount(defenders);
        defenders.CalKillAccount(attackers);

        StringBuilder? log = mEnableLog ? mLog : null;
        attackers.CalRevertNumWithRate(attackerRates.Revive, defenders, log);
        defenders.CalRevertNumWithRate(defenderRates.Revive, attackers, log);
        attackers.CalInjuredNum(attackerRates.Injured, log);
        defenders.CalInjuredNum(defenderRates.Injured, log);

        attackers.FillKillAndInjuredResult(defenders);
        defenders.FillKillAndInjuredResult(attackers);
    }

    /// <summary>The fraction of its lost hit points that a camp recovers; the shorter the battle, the more.</summary>
    /// <param name="roundCount">Attacks, not rounds.</param>
    public float GetResultRevertPer(OrvSLGCamp camp, int roundCount)
    {
        for (int i = 0; i < WinLoseRoundCount.Length; i++)
            if (roundCount > 0 && roundCount < WinLoseRoundCount[i])
                return (camp.CheckLived() ? WinRevertPercent : LoseRevertPercent)[i];
        return 0;
    }

    /// <summary>
    /// The factor of one hit: critical, blocked or plain. A draw of 0 is critical even without a chance.
    /// </summary>
    public static float GetAttackChance(OrvRandom random, float CriticalChanceX, float CriticalFactorY)
    {
        float chance = (CriticalChanceX * 0.01f + CriticalChance) * 100;
        int drawn = random.Range(0, 100);
        if (drawn <= chance)
            return CriticalFactorY * 0.01f + CriticalFactor;
        return drawn <= chance + BlockChance * 100 ? BlockFactor : 1;
    }
}
