using ProtoMsg;

namespace Orvane.Battle;

/// <summary>What a battle starts with.</summary>
public class OrvBattleStartInfo
{
    public int battleId;
    public int charaUid;

    /// <summary>The local player's side; 2 stands on the other end of the field.</summary>
    public int pvpTeamID;

    /// <summary>Another client computes the same battle in lock-step, so no rule may favour the local side.</summary>
    public bool isPvpBattle;

    public BattleMonsterDropInfo? dropInfo;
    public List<int> selectedArmyList = [];
    public List<HeroInfo> heroInfoList = [];
    public OrvBattleBonus? battleBonus = new();
}
