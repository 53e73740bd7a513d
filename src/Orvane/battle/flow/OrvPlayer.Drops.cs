/*
 * Turns the death of an enemy into bullets and energy for the player, and books the level's own
 * gifts. OnUnitDelete looks up the rolls of the fallen monster and hands each to DropOne or
 * DropEach, which call DropItem for what is won. DropItem announces the drop at once, but Receive
 * credits it only after the flight. Both sources of gifts share giftMsg, whose bullets
 * CompleteMsgs fills in late in the tick and whose other values ClearMsg sets back to 0.
 */
using Engine;
using ProtoMsg;

namespace Orvane.Player;

/// <summary>What the player gets from fallen enemies and from the level.</summary>
public partial class OrvPlayer
{
    private const int BulletItem = 800;
    private const int EnergyItem = 801;

    /// <summary>Seconds until the player has what dropped: the views let it fly to its place.</summary>
    private const float Flight = 1.4f;

    /// <summary>Probabilities are fractions of this.</summary>
    private const int Certain = 10_000;

    private const uint OneOfItems = 1;
    private const uint EachItem = 2;

    public void OnUnitDelete(OrvUnit unit, string tag)
    {
        if (unit.Data is not OrvData monster || battle.battleInfo.dropInfoList is not { } drops ||
            !drops.TryGetValue((uint)monster.id, out MonsterDropInfo.DropInfo? drop))
            return;
        foreach (MonsterDropInfo.Random roll in drop.randomitems)
        {
            if (roll.randomType == OneOfItems)
                DropOne(roll.items, unit.CurPosV3);
            else if (roll.randomType == EachItem)
                DropEach(roll.items, unit.CurPosV3);
        }
    }

    public void DropItem(MonsterDropInfo.Item item, Vector3 pos)
    {
        // A maximum below the minimum is raised to it, so 3 and 0 give exactly 3.
        int least = (int)item.minNum, most = Math.Max(least, (int)item.maxNum);
        var dropped = new OrvBattleDropMsg.DropItem
        {
            id = (int)item.itemID,
#pragma warning disable RS0030 // No peer computes this player's drops.
            count = RandomUtil.instance.Int(least, most + 1),
#pragma warning restore RS0030
        };
        BattleMonsterDropInfo? factors = battle.startInfo!.dropInfo;
        if (dropped.id == BulletItem)
        {
            // Fractions round up: 3 bullets at a factor of 1.25 make 3.75, so 4. The count is
            // scaled before the message below is built, so views show what the player will get.
            dropped.count = (int)MathF.Ceiling((factors?.bulletCoef ?? 1) * dropped.count);
            root.TimerMgr.DelayAction(Flight, () => Receive(bullets: dropped.count, energy: 0));
        }
        else if (dropped.id == EnergyItem)
        {
            dropped.count = (int)MathF.Ceiling((factors?.energyCoef ?? 1) * dropped.count);
            root.TimerMgr.DelayAction(Flight, () => Receive(bullets: 0, energy: dropped.count));
        }
        root.Orv2Qor.Collect(new OrvBattleDropMsg { dropPos = pos, itemList = [dropped] });
    }

    /// <summary>The level's own gifts.</summary>
    /// <param name="population">Room for so many more.</param>
    internal void ReceiveFromLevel(long bullets, long population)
    {
        playerInfo.currentBullet += bullets;
        playerInfo.maxPopulation += (int)population;
        giftMsg.maxPopulation = playerInfo.maxPopulation;
        root.Orv2Qor.Collect(giftMsg);
    }

    private void DropOne(List<MonsterDropInfo.Item> items, Vector3 pos)
    {
#pragma warning disable RS0030 // No peer computes this player's drops.
        long drawn = RandomUtil.instance.Int(0, Certain);
#pragma warning restore RS0030
        foreach (MonsterDropInfo.Item item in items)
        {
            // One draw serves the whole list: with probabilities 3000 and 5000, a draw of 4500
            // leaves 1500, then -3500, and picks the second item. A draw of 8000 or more drops
            // nothing.
            drawn -= item.prob;
            if (drawn < 0)
            {
                DropItem(item, pos);
                return;
            }
        }
    }

    private void DropEach(List<MonsterDropInfo.Item> items, Vector3 pos)
    {
        foreach (MonsterDropInfo.Item item in items)
        {
#pragma warning disable RS0030 // No peer computes this player's drops.
            if (RandomUtil.instance.Int(0, Certain) < item.prob)
#pragma warning restore RS0030
                DropItem(item, pos);
        }
    }

    private void Receive(int bullets, int energy)
    {
        playerInfo.currentBullet += bullets;
        playerInfo.currentEnergy += energy;
        // The new total, not the gain, so a second gift in the same tick can overwrite it without
        // losing the first.
        giftMsg.currentEnergy = playerInfo.currentEnergy;
        root.Orv2Qor.Collect(giftMsg);
    }
}
