namespace Orvane.Player;

/// <summary>What a player has in a battle. Bullets grow in fractions, but only whole ones are shown.</summary>
public class OrvPlayerInfo : IOrvEntityData
{
    public float currentBullet;
    public int currentEnergy;
    public int currentPopulation;
    public int maxPopulation;
    public readonly List<OrvArmyInfo> armyInfoList = [];
    public readonly List<OrvSkillInfo> skillInfoList = [];

    public int CurrentBulletCount => (int)currentBullet;
    public int CurrentPopulationCount => currentPopulation;
}
