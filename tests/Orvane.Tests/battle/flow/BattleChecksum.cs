namespace Orvane.Tests.Battle.Flow;

/// <summary>A number that changes with every place, every hit point and every draw of a battle.</summary>
internal sealed class BattleChecksum(OrvRoot root)
{
    private ulong sum = 14_695_981_039_346_656_037;
    private int drawsSeen;

    /// <summary>Takes in how the battle stands after a tick.</summary>
    public ulong Add()
    {
        for (int i = 0; i < root.UnitMgr.UnitCount; i++)
        {
            Orvane.Unit.OrvUnit unit = root.UnitMgr.GetUnit(i)!;
            Add(unit.CurPos.x.value);
            Add(unit.CurPos.y.value);
            Add(unit.CurPos.z.value);
            Add(BitConverter.SingleToInt32Bits(unit.UnitAttribute.HP));
        }
        for (; drawsSeen < root.Random.Record.Count; drawsSeen++)
            Add(root.Random.Record[drawsSeen]);
        return sum;
    }

    private void Add(long value) => sum = (sum ^ (ulong)value) * 1_099_511_628_211;
}
