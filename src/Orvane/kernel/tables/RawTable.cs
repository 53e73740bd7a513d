using System.Text;

namespace Orvane;

/// <summary>The cells of one table file, column by column.</summary>
public partial class RawTable
{
    // The types of columns. A column of any other type holds strings.
    public const string Lbl_Str = "String";
    public const string Lbl_Byte = "Num8";
    public const string Lbl_Short = "Num16";
    public const string Lbl_Int = "Num32";
    public const string Lbl_Float = "Float";
    public const string Lbl_Bool = "Bool";
    public const string Lbl_UseLess = "Useless";
    public const string Lbl_UInt = "UNum32";

    private RawColumn[] _data = [];
    private int _nRows;
    private int _nColumns;

    /// <summary>False for old files, whose cells are all strings.</summary>
    private bool _defineColType;

    public int RowCount => _data.Length > 0 ? _nRows : 0;

    /// <summary>Reads a table of the game. A missing one is logged and has no rows; a damaged one fails.</summary>
    public void readBinary(string tableName)
    {
        ClearData();
        string path = "dat/" + tableName;
        if (OrvTableMgr.LoadAsset(path) is not { } asset)
        {
            DebugUtils.Log("Error reading table:" + tableName);
            return;
        }
        try
        {
            Read(asset.Bytes);
        }
        catch (Exception failure) when (failure is IOException or FormatException)
        {
            throw new InvalidDataException($"The table {tableName} is damaged: {failure.Message}", failure);
        }
    }

    public void ClearData() => _data = [];

    private void Read(byte[] file)
    {
        using var reader = new BinaryReader(new MemoryStream(file), Encoding.Unicode);
        _defineColType = reader.ReadBoolean();
        _nRows = reader.ReadInt32();
        _nColumns = reader.ReadInt32();
        if (_nRows < 0 || _nColumns < 0)
            throw new FormatException($"it can't have {_nRows} rows and {_nColumns} columns.");
        if (_nRows == 0 || _nColumns == 0)
        {
            DebugUtils.Log($"Error reading tablesize Rows is {_nRows} and _nColumns is {_nColumns}.");
            return;
        }
        // Columns without bytes may have rows, but not so many that a damaged count keeps the game busy.
        if (_nRows > file.Length || _nColumns > file.Length)
            throw new FormatException($"{_nRows} rows and {_nColumns} columns don't fit into its {file.Length} bytes.");

        string[] types = new string[_nColumns];
        for (int column = 0; column < types.Length; column++)
            types[column] = _defineColType ? reader.ReadString() : Lbl_Str;
        var columns = new RawColumn[_nColumns];
        for (int column = 0; column < columns.Length; column++)
            columns[column] = new RawColumn(reader, file, types[column], _nRows);
        _data = columns;
    }
}
