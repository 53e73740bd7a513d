using Engine;
using ProtoMsg;

namespace Orvane.SLGPVP;

/// <summary>
/// Shows an army battle with battle units. It resolves one round at a time and then plays what happened in it. Nothing
/// that is shown changes the outcome.
/// </summary>
/// <remarks>
/// The owner sets <see cref="EnableLog"/> and <see cref="OnDisposeMsg"/>, calls <see cref="InitBattle"/>, and then in
/// each frame <see cref="UpdateBattleUnitMove"/>, <see cref="UpdateBattle"/> and the root's update.
/// </remarks>
public partial class OrvSLGPVPBattle
{
    /// <summary>Seconds for which one phalanx's attack is shown.</summary>
    public static float AttackTime = 1.25f;

    /// <summary>Seconds between two attacks.</summary>
    public static float AttackRoundWaitTime = 0.5f;

    /// <summary>Seconds for which attacks wait while heroes use skills.</summary>
    public static float SkillRoundWaitTime = 2;

    /// <summary>How many cells the figures of a phalanx are spread over when they march in, by phalanx type.</summary>
    public static int[] PhalanxSizes = [10, 10, 10, 10, 10, 10, 10, 10, 10];

    /// <summary>The battle is logged and leaves <see cref="DebugResult"/>.</summary>
    public bool EnableLog;

    /// <summary>The settled result, at the end of a logged battle.</summary>
    public SceneBattleResult? DebugResult;

    public DisposeMessageCallBack? OnDisposeMsg;

    /// <summary>Raised for every hit on a shown unit.</summary>
    public OrvUnitMgr.UnitHurtCallback? OnHurtCallBack;

    public OrvSLGCamp? mACamp;
    public OrvSLGCamp? mDCamp;
    public bool mBattleEnd;

    private readonly OrvRoot mRoot;
    private readonly Queue<OrvSLGPVPMsg> mMsgQueue = [];
    private readonly OrvSLGPvP mPvpCore = new();
    private readonly OrvRandom mRandom;
    private OrvSLGCamp[] mCamps = [];
    private OrvBattCamp[] mBattCamps = [];
    private OrvSLGSKillMgr mSkillMgr = null!;
    private int mRoundCount;

    public OrvSLGPVPBattle(OrvSLGPVPInfo info, OrvRoot root)
    {
        (Info, mRoot) = (info, root);
        mRandom = new OrvRandom((int)info.RandomSeed);
        GridMap.Init(info.MapData);
    }

    public OrvSLGPVPInfo Info { get; }
    public OrvGridMap GridMap { get; } = new();
    public bool IsBattleEnd => mBattleEnd;

    /// <summary>The number of the attack being shown, counting those too that weren't; 0 before the first.</summary>
    public int BattleRound { get; private set; }

    public void InitBattle()
    {
        if (EnableLog)
        {
            // A rate that can't be read must not show only at the end.
            SettlementRates.Parse(Info.strAConfig);
            SettlementRates.Parse(Info.strDConfig);
        }
        mRoot.UnitMgr.onUnitHurt += UnitHurtCallback;
        mRoot.IgnoreHurt = mRoot.IgnoreWeaponRandom = mRoot.IgnoreWeaponDis = true;

        mCamps = mPvpCore.GeneratePhalanx(Info.Players, Info.strPhalanxConfig);
        (mACamp, mDCamp) = (mCamps[0], mCamps[1]);
        mSkillMgr = new OrvSLGSKillMgr(mCamps, mRoot.TableMgr.GetSLGSkillTable(), mRandom)
        {
            EnableLog = EnableLog,
            pushSkillRoundCallBack = mSkillRounds.Enqueue,
        };
        mSkillMgr.ActiveHeroSkill(mCamps);

        mBattCamps = Array.ConvertAll(mCamps, camp => new OrvBattCamp(camp, this));
        foreach (OrvBattCamp camp in mBattCamps)
            camp.InsCamp();
        mBattCamps[0].SetAttackCamp(mBattCamps[1]);
        mBattCamps[1].SetAttackCamp(mBattCamps[0]);
        foreach (OrvSLGCamp camp in mCamps)
        {
            camp.Start();
            camp.PushAttackRoundCB = PushAttackRound;
        }
        PushTitle(1, 1);
        LogStart();
    }

    public void UpdateBattleUnitMove(float dt)
    {
        if (mBattleEnd)
            return;
        foreach (OrvBattCamp camp in mBattCamps)
            camp.UpdatePhalanxPVPMoving(dt);
    }

    public void UpdateBattle(float dt)
    {
        if (mBattleEnd)
            return;
        if (!UpdateAttackRounds(dt))
            GoOn();
        foreach (OrvBattCamp camp in mBattCamps)
            camp.UpdatePhalanx(dt);
        DisposeMsg();
    }

    /// <summary>Ends the show at once.</summary>
    public void BattleEnd() => mBattleEnd = true;

    /// <summary>Also within a message: those behind it are dropped.</summary>
    public void Destroy()
    {
        GridMap.Clear();
        mMsgQueue.Clear();
    }

    public OrvBattCamp? GetCamp4Slg(OrvSLGCamp camp) => Array.Find(mBattCamps, shown => shown.SlgCamp == camp);

    public void PushMsg(OrvSLGPVPMsg msg) => mMsgQueue.Enqueue(msg);

    /// <summary>Hands the messages over in their order. Without a listener they are dropped.</summary>
    public void DisposeMsg()
    {
        while (mMsgQueue.TryDequeue(out OrvSLGPVPMsg? msg))
            OnDisposeMsg?.Invoke(msg);
    }

    /// <summary>How the camps stand after the hit that is being shown.</summary>
    internal void PushCampHps(bool isAssist)
    {
        if (mCurAttack is not { } attack)
            return;
        float target = isAssist ? attack.Record.atCampHp : attack.Record.tCampHp;
        if (attack.Record.source == mACamp)
            PushTitle(attack.Record.sCampHp, target);
        else
            PushTitle(target, attack.Record.sCampHp);
    }

    private void PushTitle(params float[] campHps) =>
        PushMsg(new(Vector3.Zero, Vector3.Zero, OrvSPMsgType.SMT_TITLE, new OrvSLGPVPState(BattleRound, campHps)));

    /// <summary>All of the last round has been shown: resolves the next, or ends the battle.</summary>
    private void GoOn()
    {
        if (mPvpCore.CheckRoundEnd(mCamps, mRoundCount))
        {
            if (EnableLog)
                DebugResult = BuildResult();
            mSkillMgr.Destroy();
            mBattleEnd = true;
            return;
        }
        mSkillRounds.Clear();
        ClearRound();
        string log = mPvpCore.Round(
            mACamp, mDCamp, mRoundCount, mRandom, EnableLog, mSkillMgr.AccountSkill, mSkillMgr.OnAttackTimes);
        mRoundCount++;
        LogRound(log);
    }
}
