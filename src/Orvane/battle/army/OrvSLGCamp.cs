namespace Orvane.SLGPVP;

/// <summary>
/// One side of an army battle: nine slots, three columns of three, for phalanxes. Slots 1 to 3 are the front column; a
/// row is made of the slots that stand three apart.
/// </summary>
public partial class OrvSLGCamp
{
    public const int SlotCount = 9;
    public const int ColumnSize = 3;

    /// <summary>The camp still has a living phalanx; set after the last round.</summary>
    public bool isLived = true;

    /// <summary>The hit points of all phalanxes when the battle began.</summary>
    public float StartHp;

    public List<OrvSLGPlayer> players { get => field ??= new(1); set; }

    /// <summary>The next attack is a second one, earned by the last.</summary>
    public bool EnterExtraAttack;

    public PushAttackRoundCallBack? PushAttackRoundCB;
    public bool mSupportRevert = true;
    public bool mIsDefend;

    /// <summary>The slot index of each phalanx type.</summary>
    public Dictionary<int, int> mFormation { get => field ??= new(SlotCount); set; }

    public OrvSLGPhalanx?[] mPhalanxs = new OrvSLGPhalanx?[SlotCount];
    public float Magic_Factor = 1;
    public OrvSLGCamp? mCamp12;
    public OrvSLGCamp? mCamp34;

    /// <summary>The camp belongs to an event's monster.</summary>
    public bool isActMonster;

    public float deadRate;

    /// <summary>Called once for each attack, before anybody is hurt.</summary>
    public delegate void OnAttackCallBack(
        OrvSLGPhalanx attacker, OrvSLGPhalanx target, OrvSLGPhalanx? assist, bool beatBack);

    public delegate void PushAttackRoundCallBack(OrvSLGAttackRound round);

    public bool IsDefend => mIsDefend;

    /// <summary>What the battle log calls the camp.</summary>
    internal string SideLabel => IsDefend ? "【防守方】" : "【进攻方】 ";

    /// <summary>The riflemen and snipers alone, which machine-gun towers look for.</summary>
    public OrvSLGCamp? Camp12 => mCamp12;

    /// <summary>The rocket soldiers and tanks alone, which cannons look for.</summary>
    public OrvSLGCamp? Camp34 => mCamp34;

    public OrvSLGPhalanx? this[int index] => GetPhalanx(index);

    public OrvSLGPhalanx? GetPhalanx(int index) => (uint)index < SlotCount ? mPhalanxs[index] : null;

    /// <summary>Lays out the formation of the side's first player.</summary>
    public void FillPhalanx4Camp(OrvSLGPlayer player, string strPhalanxCfg)
    {
        // A side that brings no armies must still be known as attacker or defender.
        mSupportRevert = player.SupportRevert > 0;
        mIsDefend = player.IsDefend > 0;
        int[] formation = player.Formation ?? [];
        for (int i = 0; i < formation.Length; i++)
            if (formation[i] != 0)
                AddPhalanx(new OrvSLGPhalanx
                {
                    FormationID = i + 1,
                    PhalanxType = formation[i],
                    IsDefend = player.IsDefend,
                    StrPhalanxCfg = strPhalanxCfg,
                });
    }

    public void AddPhalanx(OrvSLGPhalanx phalanx)
    {
        if (phalanx.FormationID > SlotCount)
            throw new ArgumentException($"A formation has {SlotCount} slots; slot {phalanx.FormationID} is taken too.");
        if (!mFormation.TryAdd(phalanx.PhalanxType, phalanx.FormationID - 1))
            throw new ArgumentException(
                $"Phalanx type {phalanx.PhalanxType} may stand in one slot only; a formation has it in slots " +
                $"{mFormation[phalanx.PhalanxType] + 1} and {phalanx.FormationID}.");
        mPhalanxs[phalanx.FormationID - 1] = phalanx;
    }

    /// <summary>Adds a player and its armies. Armies whose type has no slot stay out of the fight.</summary>
    public void EnterCamp(OrvSLGPlayer player)
    {
        if (player.Formation is null || player.Armys is null)
            return;
        players.Add(player);
        foreach (ref readonly OrvArmy army in player.Armys.AsSpan())
        {
            if (army.Count == 0)
                continue;
            var account = new OrvSLGAccount(player, army);
            player.Accounts.Add(account);
            if (mFormation.TryGetValue(army.PhalanxType, out int slot))
                mPhalanxs[slot]!.AddArmy(account);
        }
    }

    /// <summary>The battle begins.</summary>
    public void Start()
    {
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
        {
            if (phalanx is null)
                continue;
            phalanx.Reset();
            if (phalanx.PhalanxType is OrvSLGPhalanx.Rifleman or OrvSLGPhalanx.Sniper)
                (mCamp12 ??= new()).mPhalanxs[phalanx.FormationID - 1] = phalanx;
            else if (phalanx.PhalanxType is OrvSLGPhalanx.RocketSoldier or OrvSLGPhalanx.Tank)
                (mCamp34 ??= new()).mPhalanxs[phalanx.FormationID - 1] = phalanx;
        }
        StartHp = GetCurCampHp();
    }

    /// <summary>Each phalanx may answer one attack a round.</summary>
    public void ResetBeatBack()
    {
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            phalanx?.BeatBackCount = 1;
    }

    public bool CheckLived()
    {
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            if (phalanx is { CurHP: >= 1 })
                return true;
        return false;
    }

    /// <summary>The hit points of all phalanxes, shields apart.</summary>
    public float GetCurCampHp()
    {
        float sum = 0;
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            sum += phalanx?.CurHP ?? 0;
        return sum;
    }

    public long GetTotalArmyCount()
    {
        long total = 0;
        foreach (OrvSLGPlayer player in players)
            total += player.GetTotalArmy();
        return total;
    }

    /// <summary>The whole camp's hurt on each enemy slot.</summary>
    public float[] GetTotalExportHurt()
    {
        var total = new float[SlotCount];
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            for (int slot = 0; phalanx is not null && slot < SlotCount; slot++)
                total[slot] += phalanx.ExportHurt[slot];
        return total;
    }

    /// <summary>Recovers a fraction of the lost hit points after the last round.</summary>
    public void Revert(float per)
    {
        if (!mSupportRevert)
            return;
        foreach (OrvSLGPhalanx? phalanx in mPhalanxs)
            phalanx?.CurHP += (long)MathF.Ceiling((phalanx.HP - phalanx.CurHP) * per);
    }

    public string toPhalanxsString() =>
        "Phalanxs" + OrvSLGPvP.PrintList(mPhalanxs.Select(phalanx => phalanx?.PhalanxType ?? 0));
}
