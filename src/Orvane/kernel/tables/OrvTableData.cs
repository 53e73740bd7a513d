namespace Orvane;

/// <summary>The rows of a table, by their keys and in the order of the file.</summary>
public class OrvTableData<T> : OrvTable where T : OrvData, new()
{
    protected OrderedDictionary<int, T> mData = [];

    public IReadOnlyDictionary<int, T> Data => mData;

    /// <summary>None for an unknown or negative id.</summary>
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

    public override bool InitTable(string path)
    {
        mData = [];
        return true;
    }
}
