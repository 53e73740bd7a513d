namespace Orvane;

/// <summary>The managers of every battle, in the order in which they are made, started, ticked and cleared.</summary>
public static class OrvDefineMgrTypes
{
    public static readonly Func<IOrvRootRegister>[] MgrTypes =
    [
        () => new OrvRecordMgr(),
        () => new OrvEventMgr(),
        () => new OrvSkillMgr(),
        () => new OrvUnitMgr(),
        () => new OrvULogicMgr(),
        () => new OrvBattle(),
        () => new OrvTimerMgr(),
        () => new OrvCollectorMgr(),
    ];
}
