namespace ContentTool.Tables;

/// <summary>A column of a table file: a type named by <see cref="Orvane.RawTable"/>, and a cell for each row.</summary>
public sealed record TableColumn(string Type, params object?[] Cells);
