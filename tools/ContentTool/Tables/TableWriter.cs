/*
 * Turns rows into the bytes of a table file. The generic Write finds the fields marked with
 * OrvTaDataCfg, and Column makes a type and cells for each column index; the other Write then puts
 * out the header, the types of all columns, and only after them the cells. WriteCell picks the
 * binary form by the column's type.
 */
using System.Globalization;
using System.Reflection;
using System.Text;
using Orvane;

namespace ContentTool.Tables;

/// <summary>Writes table files: flag of types, numbers of rows and columns, types, cells column by column.</summary>
public static class TableWriter
{
    /// <summary>The file from which the game reads just these rows.</summary>
    public static byte[] Write<T>(params IReadOnlyList<T> rows) where T : OrvData
    {
        // A lookup, because two fields may share an index, and because it gives an empty group for
        // an index that no field has.
        var fields = typeof(T).GetFields()
            .Where(field => field.IsDefined(typeof(OrvTaDataCfg)))
            .ToLookup(field => field.GetCustomAttribute<OrvTaDataCfg>()!.ParamIndex);
        int last = fields.Max(column => column.Key);
        // Gaps have to be filled to keep later columns in place: with indexes 0, 1 and 3, four
        // columns are written and number 2 is marked useless.
        return Write(rows.Count, [.. Enumerable.Range(0, last + 1).Select(index => Column([.. fields[index]], rows))]);
    }

    /// <summary>A file of any columns, including those that the game ignores.</summary>
    public static byte[] Write(int rows, params IReadOnlyList<TableColumn> columns)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.Unicode);
        writer.Write(true);
        writer.Write(rows);
        writer.Write(columns.Count);
        foreach (TableColumn column in columns)
            writer.Write(column.Type);
        // Useless columns have their type in the header but no cells, so they are left out here,
        // before their empty cells could fail the length check.
        foreach (TableColumn column in columns.Where(column => column.Type != RawTable.Lbl_UseLess))
        {
            if (column.Cells.Length != rows)
                throw new ArgumentException($"A column has {column.Cells.Length} cells in a table of {rows} rows.");
            foreach (object? cell in column.Cells)
                WriteCell(writer, column.Type, cell);
        }
        writer.Flush();
        return file.ToArray();
    }

    private static TableColumn Column<T>(FieldInfo[] fields, IReadOnlyList<T> rows) where T : OrvData
    {
        if (fields.Length == 0)
            return new TableColumn(RawTable.Lbl_UseLess);
        // The first field decides for all that share the column; kinds not listed are written as
        // text.
        string type = fields[0].GetCustomAttribute<OrvTaDataCfg>()!.ParamType switch
        {
            OrvParamType.SPT_INT => RawTable.Lbl_Int,
            OrvParamType.SPT_BOOL => RawTable.Lbl_Bool,
            OrvParamType.SPT_SBYTE => RawTable.Lbl_Byte,
            OrvParamType.SPT_SHORT => RawTable.Lbl_Short,
            OrvParamType.SPT_FLOAT => RawTable.Lbl_Float,
            OrvParamType.SPT_UINT => RawTable.Lbl_UInt,
            _ => RawTable.Lbl_Str,
        };
        return new TableColumn(type, [.. rows.Select(row => Cell(fields, row))]);
    }

    /// <summary>Some columns fill two fields: it is enough to set one of them.</summary>
    private static object? Cell(FieldInfo[] fields, OrvData row)
    {
        // Compared as text. Two fields with 0 and 5 give 5, 5 and 5 give 5, 0 and 0 give 0, but 3
        // and 5 end in the exception.
        object?[] values = [.. fields.Select(field => field.GetValue(row)).DistinctBy(Text)];
        object?[] set = values.Length == 1 ? values : [.. values.Where(value => Text(value) != "0")];
        if (set.Length == 1)
            return set[0];
        string names = string.Join(" and ", fields.Select(field => field.Name));
        throw new ArgumentException($"{names} share a column, but differ in row {row.id}.");
    }

    /// <summary>
    /// A null cell becomes 0 in a column of numbers and "" in one of text. A number too large for
    /// its column throws an OverflowException instead of being cut.
    /// </summary>
    private static void WriteCell(BinaryWriter writer, string type, object? cell)
    {
        CultureInfo culture = CultureInfo.InvariantCulture;
        switch (type)
        {
            case RawTable.Lbl_Int: writer.Write(Convert.ToInt32(cell, culture)); break;
            case RawTable.Lbl_UInt: writer.Write(Convert.ToUInt32(cell, culture)); break;
            case RawTable.Lbl_Short: writer.Write(Convert.ToInt16(cell, culture)); break;
            case RawTable.Lbl_Byte or RawTable.Lbl_Bool: writer.Write(Convert.ToSByte(cell, culture)); break;
            case RawTable.Lbl_Float: writer.Write(Convert.ToSingle(cell, culture)); break;
            default: writer.Write(Text(cell)); break;
        }
    }

    private static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
