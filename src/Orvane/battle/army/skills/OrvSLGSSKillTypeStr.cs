/*
 * Turns the numbers found in skill data and phalanx types into text for the battle log. Each array
 * is indexed by the number itself, so its entries must stay in numeric order, with a placeholder
 * where a number has no name. Callers go through Of, whose cast to uint turns a negative number
 * into a huge one, so a single comparison catches both ends of the range.
 */
namespace Orvane.SLGPVP;

/// <summary>The names of kinds in the battle log, by their number.</summary>
public static class OrvSLGSSKillTypeStr
{
    public static readonly string[] ArmyStr = ["", "步枪兵", "狙击手", "火箭兵", "坦克", "", "", "机枪塔", " 炮"];

    public static readonly string[] SearchTypeStr =
    [
        "随机兵种 0", "随机一排 1", "随机一列 2", "指定兵种 3", "人数最多的一个兵种 4", "全体 5", "使用释放条件选择的目标 6",
    ];

    public static readonly string[] CountTypeStr =
        ["技能计数类型 回合方式 0", "技能计数类型 攻击次数方式 1", "技能计数类型 被攻击次数方式 2"];

    public static readonly string[] ActiveTypeStr =
    [
        "技能激活类型 以回合方式激活 0",
        "技能激活类型 以监控总血量的方式 1",
        "技能激活类型 以监控任意兵种的血量的方式 2",
        "技能激活类型 以监控 步枪兵 兵种的血量的方式 3",
        "技能激活类型 以监控 狙击手 兵种的血量的方式 4",
        "技能激活类型 以监控 火箭兵 兵种的血量的方式 5",
        "技能激活类型 以监控 坦克 兵种的血量的方式 6",
        "技能激活类型 以监控机 枪塔 兵种的血量的方式 7",
        "技能激活类型 以监控 炮 兵种的血量的方式 8",
    ];

    public static readonly string[] SpurtingTypeStr = ["不支持溅射", "支持溅射 使用固定值", "支持溅射 使用伤害百分比"];

    public static readonly string[] SkillValueTypeStr =
    [
        "技能影响到目标的HP 使用固定值",
        "技能影响到目标的HP 使用百分比",
        "技能影响到目标的攻击力 使用固定值",
        "技能影响到目标的攻击力 使用百分比",
        "技能影响到目标的防御力 使用固定值",
        "技能影响到目标的防御力 使用百分比",
        "技能影响到目标的HP  使用最大生命百分比",
    ];

    /// <summary>The name of a number, empty when it has none.</summary>
    public static string Of(string[] names, int number) => (uint)number < names.Length ? names[number] : "";

    /// <summary>
    /// Type 4 gives the fifth entry; types 0, 5 and 6 hit the blank entries, and 9 or -1 give an
    /// empty string too.
    /// </summary>
    public static string ArmyName(int phalanx_type) => Of(ArmyStr, phalanx_type);
}
