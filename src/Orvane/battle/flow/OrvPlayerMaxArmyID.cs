namespace Orvane.Player;

/// <summary>The best row that the player has unlocked of each army.</summary>
public class OrvPlayerMaxArmyID
{
    private readonly Dictionary<int, int> mUnlockMaxArmyIDs = [];

    public void AddArmyID(int baseId, int maxId) => mUnlockMaxArmyIDs[baseId] =
        mUnlockMaxArmyIDs.TryGetValue(baseId, out int known) ? Math.Max(known, maxId) : maxId;

    public int GetMaxArmyID(int baseId) => mUnlockMaxArmyIDs.GetValueOrDefault(baseId, baseId);
}
