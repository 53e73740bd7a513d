namespace Qorlith;

/// <summary>The view of a shot, an explosion or a buff.</summary>
public interface IQorSkillInterface
{
    void SyncMsg(OrvSKillMsg msg);

    /// <summary>The skill has left the simulation; the view ends in its own time.</summary>
    void RemoveDestroy();

    void PlayDeadSfx();
}
