using Engine;

namespace Orvane;

/// <summary>Runs one weapon of a unit.</summary>
public interface IOrvSkillOperator
{
    /// <summary>The only kind of attack that weapons know.</summary>
    const int ShootType = 1;

    /// <summary>What is missing for a launch.</summary>
    /// <param name="range">Squared distance to the target.</param>
    /// <param name="attack_range">Below 0: the weapon's own.</param>
    ReadyFaildResultType isReady(fInt range, int type, fInt attack_range);

    void Update(fInt _dt);

    bool Launch(OrvUnit unit, Vector3 pos, Vector3 targetPos, Vector3 self_dir, int index, OrvUnit? targetUnit);

    void Reset();

    bool isDone();

    void OnSelfdestruct(OrvUnit unit);

    OrvData GetData();
}
