using System.Text.Json.Nodes;
using Orvane.SLGPVP;
using Qorlith;

/// <summary>
/// A battle of armies, which the player only watches. Scripts put its inputs here and enter the state; <see cref="QorSLGPVPMgr"/>
/// plays it, and tells them through the delegates what to show.
/// </summary>
public class GameStateSLGBattle : GameState
{
    public const string Menu = "PVP_SLG";

    private static GameStateSLGBattle? instance;

    /// <summary>Dropped when the battle is over or left.</summary>
    public OrvSLGPlayer[]? SlgPlayers;

    /// <summary>Null for a battle without the hero show.</summary>
    public HeroBuffShowInfo? heroBuffs;

    /// <summary>Raised in place of <see cref="onGameOver"/> when a logged battle was played to its end.</summary>
    public OnGameOver_Debug? onGameOver_Debug;

    /// <summary>Without it neither end is raised. Leaving the state drops it.</summary>
    public OnGameOver? onGameOver;

    public OnShowBattleState? onShowBattleState;
    public OnShowBeatHurt? onShowBeatHurt;

    /// <summary>The camera's intro has ended, or was skipped.</summary>
    public OnAnimFinish? onAnimFinish;

    public OnSkipShowHeroFinish? onSkipShowHeroFinish;
    public OnShowHeroFinish? onShowHeroFinish;
    public OnShowHero? onShowHero;
    public OnShowHeroSkillEffect? onShowHeroSkillEffect;
    public int Slg_Random_Seed;

    /// <summary>As the fields of these names in <see cref="OrvSLGPVPInfo"/>.</summary>
    public string strAConfig = "", strDConfig = "", strPhalanxConfig = "";

    private QorSLGPVPMgr.QorSLGPVPLoader? mLoader;
    private int mBattleID;
    private bool mEnableLog;

    protected GameStateSLGBattle()
    {
    }

    /// <param name="result">An encoded <see cref="ProtoMsg.SceneBattleResult"/>.</param>
    public delegate void OnGameOver_Debug(byte[] result);

    public delegate void OnGameOver();

    /// <param name="campHps">The parts of their hit points that attackers and defenders have left.</param>
    public delegate void OnShowBattleState(int round, float[] campHps);

    /// <param name="type">Above 0 when the attacker's class counters the target's, below when it is countered.</param>
    public delegate void OnShowBeatHurt(Vector3 position, int type, long hurt);

    public delegate void OnAnimFinish();

    public delegate void OnSkipShowHeroFinish();

    public delegate void OnShowHeroFinish();

    /// <param name="index">0 to 4 for the attackers' heroes, 5 to 9 for the defenders'.</param>
    public delegate void OnShowHero(int index);

    /// <param name="heroBaseIds">Those of the attackers are negative.</param>
    /// <param name="showTime">Real seconds of slow motion for each skill of a side.</param>
    public delegate void OnShowHeroSkillEffect(int[] heroBaseIds, float showTime);

    public static GameStateSLGBattle Instance => instance ??= new GameStateSLGBattle();

    private static QorSLGPVPMgr Presentation => QorSLGPVPMgr.instance;

    /// <inheritdoc cref="ArmyTuning.Load"/>
    public static void InitSimulateSLGPVPCfg() => ArmyTuning.Load(Main.Instance.TableMgr);

    public void ShowHurt(Vector3 pos, int type, long hurt) => onShowBeatHurt?.Invoke(pos, type, hurt);

    /// <summary>Ends the playback early. There is no result then.</summary>
    public void BattleEnd()
    {
        GameTime.timeScale = 1;
        Presentation.BattleEnd();
    }

    /// <summary>Skips the intro, or else the hero show.</summary>
    public void BattleSkillAnim() => Presentation.SkipCamAnim();

    /// <summary>Scripts may call it; leaving the state does all that is needed.</summary>
    public void OnBattleEnd()
    {
    }

    public override void OnEnter(string _param, Action? done)
    {
        EnterParameter.Read(_param, ReadParameter);
        mLoader = Presentation.StartPVP(
            mBattleID, SlgPlayers, heroBuffs, (uint)Slg_Random_Seed, mEnableLog, strAConfig, strDConfig, strPhalanxConfig, done);
    }

    public override void OnUpdate()
    {
        mLoader?.Update();
        Presentation.Update(-1);
    }

    public override void OnLeave()
    {
        onGameOver = null;
        Slg_Random_Seed = 0;
        // After the end they are those of the next battle.
        if (!Presentation.mIsGameOver)
            SlgPlayers = null;
        mLoader = null;
        Presentation.ClearLevel();
        GUIMgr.Instance.CloseAllMenu();
        DebugUtils.Log("leave battle state");
    }

    public override void OnFixedUpdate()
    {
    }

    private bool ReadParameter(JsonObject parameter)
    {
        mBattleID = EnterParameter.Integer(parameter["battleId"]) ?? mBattleID;
        mEnableLog = EnterParameter.Boolean(parameter["enbaleLog"]) ?? mEnableLog;
        return true;
    }
}
