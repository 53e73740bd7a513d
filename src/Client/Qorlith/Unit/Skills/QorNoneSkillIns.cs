/*
 * Ignores each call and holds no state, so the one Shared instance can stand at many indexes.
 */
namespace Qorlith;

/// <summary>Stands for skills that show nothing.</summary>
public class QorNoneSkillIns : IQorSkillInterface
{
    internal static readonly QorNoneSkillIns Shared = new();

    public void SyncMsg(OrvSKillMsg msg)
    {
    }

    public void RemoveDestroy()
    {
    }

    public void PlayDeadSfx()
    {
    }
}
