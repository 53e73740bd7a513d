using Engine;

namespace Orvane;

/// <summary>Records the battle's commands and plays them back.</summary>
public class OrvRecordMgr : OrvManager
{
    /// <summary>The command for a unit, which isn't made yet.</summary>
    public RedCommand CreateRecordSoldier(
        int id, Vector3 pos, Vector3 dir, int teamid, string? travelable_tags, float born_time, bool guideTarget,
        int initalState) => throw new NotImplementedException();

    /// <summary>Keeps the command for a unit that was made just now, while recording.</summary>
    public void RecordSoldier(
        int id, Vector3 pos, Vector3 dir, int teamid, string? travelable_tags, float born_time, bool guideTarget,
        int initalState)
    {
    }

    /// <summary>The vector as a replay will read it, while recording; else the vector itself.</summary>
    public Vector3 AsRecorded(Vector3 value) => value;

    /// <summary>Something a player did to the battle, as text that every client plays alike.</summary>
    public class RedCommand
    {
        public virtual void Play(OrvRoot root)
        {
        }
    }
}
