/*
 * Measures how long a full set of battle tables takes to load and how much memory it holds. Files
 * builds the tables in memory from the attributes on the game's row types, so a changed row type
 * changes its table too. Measure then loads the same set once for the time, and again for the
 * memory.
 */
using System.Diagnostics;
using System.Reflection;

namespace Benchmarks;

/// <summary>All 42 tables with 20,000 rows between them, as large as those of a grown game.</summary>
public sealed class KernelTableBenchmarks : ISubject
{
    private const int Rows = 20_000;

    public string Name => "kernel.tables";

    public void Measure(Report report)
    {
        TableSet files = Files();
        // The first load is the one that a player waits for: what is compiled for it counts.
        long start = Stopwatch.GetTimestamp();
        OrvTableMgr tables = files.Load();
        report.Add("kernel.tables.load", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        GC.KeepAlive(tables);
        report.Add("kernel.tables.memory", MegabytesOf(files.Load), "MB");
    }

    private static double MegabytesOf(Func<OrvTableMgr> load)
    {
        long before = GC.GetTotalMemory(forceFullCollection: true);
        OrvTableMgr tables = load();
        long after = GC.GetTotalMemory(forceFullCollection: true);
        // Without this the tables could count as unused after their load, and the second
        // collection would free what is to be measured.
        GC.KeepAlive(tables);
        return (after - before) / (1024.0 * 1024.0);
    }

    private static TableSet Files()
    {
        var files = new TableSet();
        OrvDCfg[] tables = OrvDefineTableDataType.TypesCfg;
        for (int i = 0; i < tables.Length; i++)
        {
            // The difference of two rounded-down shares, so that the parts add up to exactly Rows.
            // With 42 tables the first gets 476, the sixth 2857 - 2380 = 477.
            int rows = Rows * (i + 1) / tables.Length - Rows * i / tables.Length;
            files.Add(tables[i].SDPath, File(tables[i].SDType, rows));
        }
        return files;
    }

    /// <summary>Cells with values of common lengths in every column that the game reads.</summary>
    private static byte[] File(Type rowType, int rows)
    {
        // Fields without the attribute drop out. Several fields may share a column; the first one
        // decides its type, and a repeated key would make ToDictionary throw.
        var columns = rowType.GetFields()
            .Select(field => field.GetCustomAttribute<OrvTaDataCfg>())
            .OfType<OrvTaDataCfg>()
            .DistinctBy(binding => binding.ParamIndex)
            .ToDictionary(binding => binding.ParamIndex, binding => Column(binding, rows));
        // Fills the gaps, so that each column stands at its ParamIndex: with 0 and 3 bound, 1 and
        // 2 become this one.
        var unread = new TableColumn(RawTable.Lbl_UseLess);
        var indexes = Enumerable.Range(0, columns.Keys.Max() + 1);
        return TableWriter.Write(rows, [.. indexes.Select(index => columns.GetValueOrDefault(index, unread))]);
    }

    /// <summary>
    /// Types not named here are written as text. Row 7 of column 2 holds 8, 1, 3.5 or "text_2_7",
    /// depending on the type.
    /// </summary>
    private static TableColumn Column(OrvTaDataCfg binding, int rows)
    {
        (string type, Func<int, object> cell) = binding.ParamType switch
        {
            OrvParamType.SPT_INT => (RawTable.Lbl_Int, (Func<int, object>)(row => row + 1)),
            OrvParamType.SPT_BOOL => (RawTable.Lbl_Bool, row => row % 2),
            OrvParamType.SPT_FLOAT => (RawTable.Lbl_Float, row => row * 0.5f),
            _ => (RawTable.Lbl_Str, row => $"text_{binding.ParamIndex}_{row}"),
        };
        return new TableColumn(type, [.. Enumerable.Range(0, rows).Select(cell)]);
    }
}
