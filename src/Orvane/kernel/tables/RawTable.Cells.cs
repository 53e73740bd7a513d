/*
 * Turns single cells of a loaded table into strings, numbers and flags. The typed getters let Has
 * check the position, then branch on _defineColType: without column types they parse the cell's
 * string, otherwise they ask the RawColumn and compare its type. A bad position gives a warning
 * and "", 0 or false, but a string that doesn't parse throws FormatException from Whole or Real.
 */
using System.Numerics;
using static System.FormattableString;

namespace Orvane;

/// <summary>Single cells. What can't be read as asked is logged and answered with nothing: the game goes on.</summary>
public partial class RawTable
{
    /// <summary>
    /// Needs no branch on _defineColType, because Read labels the columns of an untyped file
    /// Lbl_Str.
    /// </summary>
    public string GetStr(int row, int column)
    {
        if (!Has(row, column, "Error reading Row: "))
            return "";
        RawColumn cells = _data[column];
        if (cells.Type == Lbl_UseLess)
            return "";
        // Only a warning: a column with an unlisted type name holds strings too, and its text is
        // still returned. A column without text throws below.
        if (cells.Type != Lbl_Str)
            Warn("Wrong Type Set!", row, " Columns: ", column, Lbl_Str);
        return cells.HoldsText ? cells.Text(row) : throw new InvalidCastException($"{cells.Type} is no text.");
    }

    public int GetInt(int row, int column)
    {
        if (!Has(row, column, "Error when try int.parse in Row: "))
            return 0;
        if (!_defineColType)
            return Whole<int>(row, column);
        // The value is returned even after the warning, so the caller gets whatever TryWhole left
        // in it.
        if (!_data[column].TryWhole(row, out int value))
            Warn("Error Format set Row : ", row, " Column: ", column, Lbl_Int);
        return value;
    }

    public uint GetUInt(int row, int column)
    {
        if (!Has(row, column, "Error when try int.parse in Row: "))
            return 0;
        if (!_defineColType)
            return Whole<uint>(row, column);
        // Read directly, since values above 2147483647 don't fit the int that TryWhole gives.
        if (_data[column].Type == Lbl_UInt)
            return _data[column].Unsigned(row);
        if (!_data[column].TryWhole(row, out int value))
            Warn("Error Format set Row : ", row, " Column: ", column, Lbl_Int);
        // A negative number wraps around: -1 becomes 4294967295.
        return (uint)value;
    }

    public short GetShort(int row, int column)
    {
        if (!Has(row, column, "Error when try short.parse in Row: "))
            return 0;
        if (!_defineColType)
            return Whole<short>(row, column);
        // The type must match exactly: a Num8 column gives 0 and a warning, though its values
        // would fit.
        return Is(Lbl_Short, row, column) ? _data[column].Short(row) : (short)0;
    }

    public sbyte GetSByte(int row, int column)
    {
        if (!Has(row, column, "Error when try byte.parse in Row: "))
            return 0;
        // The string must fit -128 to 127: "200" throws FormatException.
        if (!_defineColType)
            return Whole<sbyte>(row, column);
        return Is(Lbl_Byte, row, column) ? _data[column].Byte(row) : (sbyte)0;
    }

    public float GetFloat(int row, int column)
    {
        if (!Has(row, column, "Error when try float.parse in Row: "))
            return 0;
        if (!_defineColType)
            return _data[column].Text(row) is { Length: > 0 } text ? Real(text) : 0;
        return Is(Lbl_Float, row, column) ? _data[column].Real(row) : 0;
    }

    /// <summary>In a column of flags anything but 0 is true; in one of numbers only 1 is.</summary>
    public bool GetBool(int row, int column)
    {
        if (!Has(row, column, "Error when try int.parse in Row: "))
            return false;
        // Untyped files follow the rule for numbers: "1" is true, "2" is false.
        if (!_defineColType)
            return Whole<int>(row, column) == 1;
        if (!_data[column].TryWhole(row, out int value))
            Warn("Error Format set: ", row, " Columns: ", column, Lbl_Bool);
        return _data[column].Type == Lbl_Bool ? value != 0 : value == 1;
    }

    private bool Has(int row, int column, string warning)
    {
        // As uint a negative index becomes huge, so one comparison checks both ends. RowCount is 0
        // while no columns are loaded, so nothing passes then.
        if ((uint)row < (uint)RowCount && (uint)column < (uint)_data.Length)
            return true;
        DebugUtils.LogWarning(Invariant($"{warning}{row} Columns: {column}."));
        return false;
    }

    /// <summary>Warns of a column of another type, unless it was left out of the file on purpose.</summary>
    private bool Is(string type, int row, int column)
    {
        if (_data[column].Type == type)
            return true;
        if (_data[column].Type != Lbl_UseLess)
            Warn("Error Format set: ", row, " Columns: ", column, type);
        return false;
    }

    /// <summary>
    /// Looks up the column's type itself, so call it only after Has has accepted the position.
    /// </summary>
    private void Warn(string head, int row, string middle, int column, string wanted) => DebugUtils.LogWarning(
        $"{head}{row}{middle}{column}. Excel Type: {_data[column].Type} . Code read Type : {wanted}");

    /// <summary>The number in a cell of a file whose cells are all strings; an empty one is 0.</summary>
    private T Whole<T>(int row, int column) where T : IBinaryInteger<T> =>
        _data[column].Text(row) is { Length: > 0 } text ? Whole<T>(text) : T.Zero;
}
