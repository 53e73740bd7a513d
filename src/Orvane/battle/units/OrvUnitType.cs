namespace Orvane;

/// <summary>Kinds of units. Searches join them as bits.</summary>
[Flags]
public enum OrvUnitType
{
    SUT_NIL = 0,
    SUT_SOLDIER = 1,
    SUT_CARRIER = 2,
    SUT_BUILD = 4,
}
