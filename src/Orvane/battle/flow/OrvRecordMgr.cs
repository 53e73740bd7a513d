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

    /// <summary>The command for an explosion, which isn't made yet.</summary>
    /// <param name="castSkill">The player's skill that makes it; -1 for none.</param>
    public RedCommand CreateRecordGodSkill(
        int castSkill, int id, Vector3 pos, Vector3 dir, int teamid, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime) => throw new NotImplementedException();

    /// <summary>
    /// Keeps the command for an explosion, while recording. Those that the battle makes by itself within a tick are left
    /// out: a replay makes them too.
    /// </summary>
    public void RecordGodSkill(
        int castSkill, int id, Vector3 pos, Vector3 dir, int teamid, float weaponAntiDefense, float attackWeaponCoef,
        int damageType, float inheritDamage, float subjoinTime)
    {
    }

    /// <summary>
    /// The vector as a replay will read it, while recording and between ticks; else the vector itself.
    /// </summary>
    public Vector3 AsRecorded(Vector3 value) => value;

    /// <summary>Something a player did to the battle, as text that every client plays alike.</summary>
    public class RedCommand
    {
        public virtual void Play(OrvRoot root)
        {
        }
    }
}
