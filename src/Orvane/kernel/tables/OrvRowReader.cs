using System.Reflection;

namespace Orvane;

/// <summary>Fills the bound fields of rows with the cells of one table.</summary>
internal sealed class OrvRowReader(RawTable cells, string table, Type rowType)
{
    private readonly (FieldInfo Field, OrvTaDataCfg Binding)[] bindings =
    [
        .. from field in rowType.GetFields()
           let binding = field.GetCustomAttribute<OrvTaDataCfg>()
           where binding is not null
           select (field, binding),
    ];

    /// <summary>A field whose cell can't be read is logged and keeps its value.</summary>
    public void Read(int row, OrvData target)
    {
        foreach ((FieldInfo field, OrvTaDataCfg binding) in bindings)
        {
            try
            {
                // Numbers widen to the field's type.
                field.SetValue(target, Cell(row, binding.ParamIndex, binding.ParamType));
            }
            catch (Exception failure) when (failure is FormatException or InvalidCastException or OverflowException or ArgumentException)
            {
                DebugUtils.LogError(
                    $"解析{table}表,第{row + 1}行,第{binding.ParamIndex + 1}列,字段{field.Name}错误,实际类型不是类型:{binding.ParamType}");
            }
        }
    }

    private object Cell(int row, int column, OrvParamType type) => type switch
    {
        SPT_INT => cells.GetInt(row, column),
        SPT_BOOL => cells.GetBool(row, column),
        SPT_SBYTE => cells.GetSByte(row, column),
        SPT_STR => cells.GetStr(row, column),
        SPT_SHORT => cells.GetShort(row, column),
        SPT_FLOAT => cells.GetFloat(row, column),
        SPT_UINT => cells.GetUInt(row, column),
        _ => throw new InvalidCastException(),
    };
}
