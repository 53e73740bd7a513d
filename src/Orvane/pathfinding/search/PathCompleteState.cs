namespace Orvane;

public enum PathCompleteState
{
    NotCalculated = 0,
    Error = 1,
    Complete = 2,

    /// <summary>Leads only as near to the target as one can get.</summary>
    Partial = 3,
}
