using Engine;

namespace Orvane;

/// <summary>Reports to the views which skills were created and removed in a tick.</summary>
public class OrvCreateSkillMsg : IOrvMsgBase
{
    /// <summary>How many skills there are after the tick; -1 when the message is empty.</summary>
    public int SkillCount = -1;

    public readonly List<Command> AddCommands = [];
    public readonly List<Command> SubCommands = [];

    public void SetEntityUID(int uid)
    {
    }

    public int GetEntityUID() => 2;

    public OrvDefineDisMsgEnum GetDisposeType() => OrvDefineDisMsgEnum.SDDM_CREATE_SKILL_MSG;

    public bool EnableOverwirte() => true;

    /// <summary>
    /// Empties the message. Skills that came after it was read have no number yet; they are announced with the next one.
    /// </summary>
    public void Clear()
    {
        SkillCount = -1;
        int kept = 0;
        for (int i = 0; i < AddCommands.Count; i++)
        {
            if (AddCommands[i].InsID < 0)
                AddCommands[kept++] = AddCommands[i];
            else
                ObjectPool<Command>.Release(AddCommands[i]);
        }
        AddCommands.RemoveRange(kept, AddCommands.Count - kept);
        foreach (Command command in SubCommands)
            ObjectPool<Command>.Release(command);
        SubCommands.Clear();
    }

    /// <summary>One skill that came, or the number alone of one that went.</summary>
    public class Command : IAstarPooledObject
    {
        public int InsID = -1;
        public int TeamID = -1;
        public Vector3 pos;
        public Vector3 dir;
        public float SubjoinTime;
        public string assetName = "";

        public void OnEnterPool()
        {
            (InsID, TeamID) = (-1, -1);
            (pos, dir) = (Vector3.Zero, Vector3.Zero);
            (SubjoinTime, assetName) = (0, "");
        }
    }
}
