namespace Orvane.Tests.Battle.Units;

/// <summary>Rows without weapons, for what has nothing to do with fighting.</summary>
internal static class Unarmed
{
    public const int Soldier = 1;
    public const int Carrier = 2;

    /// <summary>A soldier that stays where it is.</summary>
    public const int Post = 3;

    public static OrvTableMgr Tables(params OrvData[] own) => SampleTables.Load(
    [
        new OrvUnitData { id = Soldier, _unitMaxHp = 100, _unitSpeed = 3, _unitAIType = 6, _unitPopulation = 2 },
        new OrvUnitData
        {
            id = Carrier, _unitType = OrvUnit.MinCarrierType, _unitMaxHp = 500, _unitSpeed = 2, _unitAIType = 6,
            _unitSize = "1.5",
        },
        new OrvUnitData { id = Post, _unitMaxHp = 100, _unitAIType = 6 },
        .. own,
    ]);
}
