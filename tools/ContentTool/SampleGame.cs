using ContentTool.Levels;
using ContentTool.Tables;
using Orvane;

namespace ContentTool;

/// <summary>All files of the sample game, as tests and the client use them.</summary>
public static class SampleGame
{
    /// <param name="own">Rows in place of those with the same id, or beside them.</param>
    public static TableSet Make(params OrvData[] own)
    {
        TableSet files = SampleTables.Files(own);
        TeachingLevel.Plan().AddTo(files, "ch01");
        FirstLevel.Plan().AddTo(files, "ch01");
        SecondLevel.Plan().AddTo(files, "ch01");
        DuelLevel.Plan().AddTo(files, "ch01");
        return files;
    }
}
