using static System.FormattableString;

namespace Orvane;

/// <summary>The rows of a table, by their keys and in the order of the file.</summary>
public class OrvTableData<T> : OrvTable where T : OrvData, new()
{
    protected OrderedDictionary<int, T> mData = [];

    public IReadOnlyDictionary<int, T> Data => mData;

    /// <summary>Null for an unknown or negative id.</summary>
    public T? GetData(int id) => id < 0 ? null : mData.GetValueOrDefault(id);

    public OrvData? GetDataByType(int id) => GetData(id);

    /// <summary>The first row in the file whose values equal those asked for.</summary>
    public T? First<TValues>(TValues wanted, Func<T, TValues> valuesOf)
    {
        foreach ((_, T row) in mData)
        {
            if (EqualityComparer<TValues>.Default.Equals(valuesOf(row), wanted))
                return row;
        }
        return null;
    }

    /// <summary>Of rows with the same key the first one counts.</summary>
    public override bool InitTable(string path)
    {
        var cells = new RawTable();
        cells.readBinary(path);
        var reader = new OrvRowReader(cells, path, typeof(T));
        var rows = new OrderedDictionary<int, T>(cells.RowCount);
        for (int index = 0; index < cells.RowCount; index++)
        {
            var row = new T();
            reader.Read(index, row);
            int key = KeyOf(row, path, index);
            if (!rows.TryAdd(key, row))
                DebugUtils.LogError(Invariant($"Excel File Error : {path} Duplicate ai infomation : {key}."));
        }
        mData = rows;
        return true;
    }

    private static int KeyOf(T row, string path, int index)
    {
        try
        {
            return row.Complete();
        }
        catch (FormatException failure)
        {
            throw new FormatException($"The table {path} is damaged in row {index + 1}: {failure.Message}", failure);
        }
    }
}
