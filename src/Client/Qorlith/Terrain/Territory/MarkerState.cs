namespace Qorlith;

/// <summary>What of the border marks is waiting to be uploaded. A lower value includes the higher ones.</summary>
public enum MarkerState
{
    AllChanged,
    ColorsChanged,
    Unchanged,
}
