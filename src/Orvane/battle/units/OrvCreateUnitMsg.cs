using Engine;

namespace Orvane;

/// <summary>Reports to the views which units were created and removed in a tick.</summary>
public class OrvCreateUnitMsg : IOrvMsgBase
{
    /// <summary>How many units there are after the tick's last change; -1 when nothing changed.</summary>
    public int UnitCount = -1;

    public readonly List<Command> AddCommands = [];
    public readonly List<Command> SubCommands = [];

    public void SetEntityUID(int uid)
    {
    }

    public int GetEntityUID() => 0;

    public OrvDefineDisMsgEnum GetDisposeType() => OrvDefineDisMsgEnum.SDDM_CREATE_UNIT_MSG;

    public bool EnableOverwirte() => true;

    /// <summary>Empties the message; its commands go back to their pool.</summary>
    /// <param name="untold">This many of the last units came too late for this message: the next one reports them.</param>
    public void Clear(int untold = 0)
    {
        if (untold == 0)
            UnitCount = -1;
        Release(AddCommands, AddCommands.Count - untold);
        Release(SubCommands, SubCommands.Count);
    }

    private static void Release(List<Command> commands, int count)
    {
        for (int i = 0; i < count; i++)
            ObjectPool<Command>.Release(commands[i]);
        commands.RemoveRange(0, count);
    }

    /// <summary>One unit that came, or the number alone of one that went.</summary>
    public class Command : IAstarPooledObject
    {
        public int InsID = -1;
        public Vector3 pos;
        public Vector3 dir;
        public int TableID = -1;
        public int unitType = -1;
        public int TeamID = -1;
        public string unitTag = "";
        public bool guideTarget;

        public void OnEnterPool()
        {
            (InsID, TableID, unitType, TeamID) = (-1, -1, -1, -1);
            (pos, dir) = (Vector3.Zero, Vector3.Zero);
            (unitTag, guideTarget) = ("", false);
        }
    }
}
