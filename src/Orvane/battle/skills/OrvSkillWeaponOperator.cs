/*
 * Pairs one weapon's data row with the entity that carries it, and GetData hands the same row back
 * to whoever runs the operator.
 */
using Engine;

namespace Orvane;

/// <summary>Runs one weapon of a unit: its clip, cooldown and reload.</summary>
public class OrvSkillWeaponOperator(OrvSkillWeaponData data, OrvEntity ent) : IOrvSkillOperator
{
    /// <summary>
    /// Null when the entity is not a unit, because the cast doesn't throw; check it before use.
    /// </summary>
    protected readonly OrvUnit? mUnit = ent as OrvUnit;

    public int isReady(fInt range, int type, fInt attack_range) => throw new NotImplementedException();

    public void Update(fInt _dt) => throw new NotImplementedException();

    public bool Launch(
        OrvUnit unit, Vector3 pos, Vector3 targetPos, Vector3 self_dir, int index, OrvUnit? targetUnit) =>
        throw new NotImplementedException();

    public void Reset() => throw new NotImplementedException();

    public bool isDone() => throw new NotImplementedException();

    public void OnSelfdestruct(OrvUnit unit) => throw new NotImplementedException();

    public OrvData GetData() => data;
}
