using ProtoMsg;

namespace Orvane.Battle;

/// <summary>How a battle stands.</summary>
public class OrvBattleInfo
{
    /// <summary>The whole seconds of <see cref="leftTime"/>.</summary>
    public int leftSecond;

    public float leftTime;

    /// <summary>Null before the start.</summary>
    public OrvBattleData? battleData;

    /// <summary>By the monsters' unit rows; null when nothing drops in this battle.</summary>
    public Dictionary<uint, MonsterDropInfo.DropInfo>? dropInfoList;

    public List<int> selectedArmyList = [];
    public List<HeroInfo> heroInfoList = [];
}
