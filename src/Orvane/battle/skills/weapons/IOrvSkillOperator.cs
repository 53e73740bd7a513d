using Engine;

namespace Orvane;

/// <summary>Runs one weapon of a unit.</summary>
public interface IOrvSkillOperator
{
    /// <summary>Bits of what is missing for a launch; 1 alone: nothing.</summary>
    /// <param name="range">Squared distance to the target.</param>
    /// <param name="attack_range">Below 0: the weapon's own.</param>
    int isReady(fInt range, int type, fInt attack_range);

    void Update(fInt _dt);

    bool Launch(OrvUnit unit, Vector3 pos, Vector3 targetPos, Vector3 self_dir, int index, OrvUnit? targetUnit);

    void Reset();

    bool isDone();

    void OnSelfdestruct(OrvUnit unit);

    OrvData GetData();
}
