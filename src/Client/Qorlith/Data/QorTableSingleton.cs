namespace Qorlith;

/// <summary>Tables of its own, for scenes that show units without the client around them.</summary>
public class QorTableSingleton : QorSingletonBehaviour<QorTableSingleton>
{
    /// <summary>Null before <see cref="Initialize"/>.</summary>
    public OrvTableMgr? Tables { get; private set; }

    public override bool IsGlobal() => true;

    public override void Initialize(object? param)
    {
        if (Initialized)
            return;
        var tables = new OrvTableMgr();
        tables.Init();
        Tables = tables;
        base.Initialize(param);
    }
}
