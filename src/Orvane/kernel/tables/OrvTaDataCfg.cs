namespace Orvane;

/// <summary>Binds a field of a table row to a column, counted from 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OrvTaDataCfg(int index, OrvParamType type) : Attribute
{
    public readonly int ParamIndex = index;
    public readonly OrvParamType ParamType = type;
}
