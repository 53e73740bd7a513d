namespace Orvane;

/// <summary>How a bound column is read.</summary>
public enum OrvParamType
{
    SPT_INT,
    SPT_BOOL,
    SPT_SBYTE,
    SPT_STR,
    SPT_SHORT,
    SPT_FLOAT,
    SPT_UINT,
}
