/*
 * Passes battle messages to delegates and script requests to the battle. Each Dispose method takes
 * a general message, checks its type and invokes the matching delegate, except the one for the
 * battle's start, which tells the game state instead. Requests go the other way, through the
 * Battle property, and do nothing while there is no battle.
 */
using Orvane.Battle;
using Orvane.Player;

namespace Qorlith;

/// <summary>
/// The scripts' window on a running battle: it hands them the messages that concern the whole battle, and passes their casts
/// on. It ends with the battle, and its delegates with it. Messages are refilled in each tick, so scripts copy what they keep.
/// </summary>
public class QorBattle : QorSingletonBehaviour<QorBattle>
{
    /// <summary>
    /// Each delegate may stay null; its messages are then dropped, not kept for a later listener.
    /// </summary>
    public OnBattleInfo? onBattleInfo;
    public OnBattleStatus? onBattleStatus;
    public OnBattleUpdate? onBattleUpdate;
    public OnPlayerInfo? onPlayerInfo;
    public OnBattleDrop? onBattleDrop;
    public OnPlayerUpdate? onPlayerUpdate;
    public OnDropUpdate? onDropUpdate;
    public OnCastSkill? onCastSkill;

    public delegate void OnBattleInfo(OrvBattleInfoMsg battleInfoMsg);

    public delegate void OnBattleStatus(OrvBattleStatusMsg battleStatusMsg);

    public delegate void OnBattleUpdate(OrvBattleUpdateMsg battleUpdateMsg);

    public delegate void OnPlayerInfo(OrvPlayerInfoMsg playerInfoMsg);

    public delegate void OnBattleDrop(OrvBattleDropMsg battleDropMsg);

    public delegate void OnPlayerUpdate(OrvPlayerUpdateMsg playerUpdateMsg);

    public delegate void OnDropUpdate(OrvDropUpdateMsg dropUpdateMsg);

    /// <summary>
    /// The message describes a cast, whatever the parameter's name suggests.
    /// </summary>
    public delegate void OnCastSkill(OrvCastSkillMsg enegyUpdateMsg);

    /// <summary>
    /// Looked up at each call, so no reference to an earlier battle is held here. It is null while
    /// there are no roots or they have no battle.
    /// </summary>
    private static OrvBattle? Battle => SceneManager.instance.gOrvRoots?.GetBattle();

    /// <summary>
    /// Without a battle the request is lost; nothing queues it.
    /// </summary>
    public void RequestCast(int castIndex, Vector3 targetPos) => Battle?.RequestCast(castIndex, targetPos);

    /// <summary>The cast as a text that every client plays alike. Nothing is cast yet.</summary>
    public string? RequestCast2RedCmd(int castIndex, Vector3 targetPos) => Battle?.RequestCast2RedCmd(castIndex, targetPos);

    /// <summary>
    /// Takes the text that RequestCast2RedCmd returned, on this client or another, and hands it to
    /// the battle. The two are halves of one cast: the first only describes it.
    /// </summary>
    public void RequestCast4RedCmd(string str) => Battle?.RequestCast4RedCmd(str);

    /// <summary>Starts the battle's time.</summary>
    public void NotifyTitleFinished() => Battle?.OnTitleFinished();

    /// <summary>
    /// The message itself is ignored. Only a current state of type GameStateBattle is told; in
    /// another state the call does nothing.
    /// </summary>
    public void DisposeBattleInitMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg) =>
        (Main.Instance.CurrentGameState as GameStateBattle)?.OnBattleInited();

    /// <summary>
    /// Dispose means deliver here, not release. As in the methods below, the message's own type
    /// decides, not the enum beside it, so null or a message of another type is ignored without an
    /// error.
    /// </summary>
    public void DisposeBattleInfoMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvBattleInfoMsg info)
            onBattleInfo?.Invoke(info);
    }

    public void DisposePlayerInfoMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvPlayerInfoMsg info)
            onPlayerInfo?.Invoke(info);
    }

    public void DisposeBattleStatusMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvBattleStatusMsg status)
            onBattleStatus?.Invoke(status);
    }

    public void DisposeBattleUpdateMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvBattleUpdateMsg update)
            onBattleUpdate?.Invoke(update);
    }

    public void DisposeBattleDropMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvBattleDropMsg drop)
            onBattleDrop?.Invoke(drop);
    }

    public void DisposePlayerUpdateMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvPlayerUpdateMsg update)
            onPlayerUpdate?.Invoke(update);
    }

    public void DisposeDropUpdateMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvDropUpdateMsg update)
            onDropUpdate?.Invoke(update);
    }

    /// <summary>
    /// Reports a cast to the scripts; RequestCast is the way in the other direction.
    /// </summary>
    public void DisposeCastSkillMsg(OrvDefineDisMsgEnum tenum, IOrvMsgBase? msg)
    {
        if (msg is OrvCastSkillMsg cast)
            onCastSkill?.Invoke(cast);
    }
}
