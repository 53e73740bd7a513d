using Engine;

namespace Orvane;

/// <summary>
/// Ends the battle when one of its checks is met. Of a victory and a defeat by the same loss victory holds, of two by the
/// same second defeat.
/// </summary>
public class ELA_GameOver(OrvAIer aier, OrvAIBase? data) : OrvEventBase<OrvGameOverEvent>(aier, data)
{
    private const float SecondsBetweenCounts = 3;

    /// <summary>The side that the level's rules are written for; the other one wins when it loses.</summary>
    private const int OtherSide = 2;

    /// <summary>Battle times; 0 for none.</summary>
    private double mWinTimeCount;

    private double mLoseTimeCount;
    private float mUpdateTime;
    private bool isGameOver;
    private bool mGameWin;

    public override void OnDisable()
    {
        base.OnDisable();
        OrvUnitMgr.DeleteHandle -= CheckGOE;
    }

    /// <summary>A unit has gone. The battle ends in the event's next update.</summary>
    public void CheckGOE(OrvUnit unit, string tag)
    {
        // Battles on one thread receive one another's unit events.
        if (unit.UnitMgr != Root.UnitMgr)
            return;
        if (IsAnyMet(Data.winEvents, tag))
            isGameOver = mGameWin = true;
        if (!mGameWin && IsAnyMet(Data.loseEvents, tag))
            isGameOver = true;
    }

    protected override void OnAwake()
    {
        Log.Info("add deltegate checkGoe");
        OrvUnitMgr.DeleteHandle += CheckGOE;
    }

    protected override void OnStart()
    {
        mWinTimeCount = StartChecks(Data.winEvents);
        mLoseTimeCount = StartChecks(Data.loseEvents);
    }

    protected override void OnUpdateEvent(float _dt)
    {
        if (isGameOver)
        {
            EndBattle();
            return;
        }
        float elapsed = Root.Battle.ElapsedTime;
        if (mWinTimeCount > 0 && mWinTimeCount <= elapsed)
            isGameOver = mGameWin = true;
        if (mLoseTimeCount > 0 && mLoseTimeCount <= elapsed)
            (isGameOver, mGameWin) = (true, false);
        if (mUpdateTime < SecondsBetweenCounts)
        {
            mUpdateTime += _dt;
            return;
        }
        mUpdateTime = 0;
        if (IsAnyMet(Data.winEvents, null))
            isGameOver = mGameWin = true;
    }

    /// <summary>Asks every check, since some of them count.</summary>
    /// <param name="goneTag">Whose unit has gone; null: all that have gone so far are looked at.</param>
    private bool IsAnyMet(List<OrvGOEBase?> checks, string? goneTag)
    {
        bool isMet = false;
        foreach (OrvGOEBase? check in checks)
            isMet |= (goneTag is null ? check?.ForceCheckGOE(Root.UnitMgr) : check?.CheckGOE(goneTag)) == true;
        return isMet;
    }

    /// <summary>The battle time that the last check of time waits for; 0 for none.</summary>
    private double StartChecks(List<OrvGOEBase?> checks)
    {
        double time = 0;
        foreach (OrvGOEBase check in checks.OfType<OrvGOEBase>())
        {
            check.OnStart();
            if (check is OrvGOETime timed)
                time = timed.TimeCount + Root.Battle.ElapsedTime;
        }
        return time;
    }

    private void EndBattle()
    {
        bool won = mGameWin != (Root.Battle.startInfo?.pvpTeamID == OtherSide);
        Root.Orv2Qor.Collect(new OrvGlobalLevelMsg
        {
            mCommand =
            {
                cmdGameOver = won
                    ? OrvGlobalLevelMsg.GameResoult.GOERESULT_WIN
                    : OrvGlobalLevelMsg.GameResoult.GOERESULT_LOSE,
            },
        });
        Root.IgnoreHurt = true;
        Root.RecordMgr.EndRecord();
        Root.Battle.ChangeStatus(OrvBattleStatus.None);
        InactiveEvent();
    }
}
