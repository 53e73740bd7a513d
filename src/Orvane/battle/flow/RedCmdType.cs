namespace Orvane;

/// <summary>Numbers of commands in their strings.</summary>
public enum RedCmdType
{
    RCT_Soldier = 1,
    RCT_Skill = 2,
}
