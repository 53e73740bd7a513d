/*
 * Works the special effect that the row picks, at three moments of an explosion's life. OnEnable
 * calls StartEffect, CheckHurt calls HitEffect at each hit before damage is dealt, and OnDisable
 * calls EndEffect. The bait made at the start is kept in mUnitTarget, which later hits read and
 * the end clears. Places for units and follow-up explosions come from Draw, which uses the
 * battle's random numbers.
 */
using Engine;

namespace Orvane;

/// <summary>The special effects.</summary>
public partial class OrvSkillExplode
{
    /// <summary>Explosions that follow fill a grid of so many cells before they start another.</summary>
    private const int GridSide = 5;

    /// <summary>
    /// The 2 in CreateExplosions is the middle of a side of 5, so both must change together.
    /// </summary>
    private const int GridCells = GridSide * GridSide;

    private static readonly fInt half = 0.5f;

    /// <summary>Where units come, in rings of eight; those at the corners stand closer.</summary>
    private static readonly fVector3[] mMatrixDirs =
    [
        new(0, 0, 1), new(half, 0, half), new(1, 0, 0), new(half, 0, -half),
        new(0, 0, -1), new(-half, 0, -half), new(-1, 0, 0), new(-half, 0, half),
    ];

    /// <summary>The unit that lures others.</summary>
    private OrvUnit? mUnitTarget;

    /// <summary>
    /// A number without a branch in the three moments below simply has no effect.
    /// </summary>
    private OrvSpeciallyExplodeType Effect => (OrvSpeciallyExplodeType)Data._wSpecialType;

    /// <summary>
    /// Runs before the row's delay is counted, so bait and units are there while the explosion
    /// still waits.
    /// </summary>
    private void StartEffect()
    {
        if (Effect == OrvSpeciallyExplodeType.SET_CreateBait)
            CreateBait(Data.SpecialParams);
        else if (Effect == OrvSpeciallyExplodeType.SET_CreateUnit)
            CreateUnits(Data.SpecialLists);
    }

    /// <summary>
    /// CheckHurt skips this when its search gives null, so even point fire, which ignores the list,
    /// needs a search result.
    /// </summary>
    private void HitEffect(List<OrvCollider> found)
    {
        switch (Effect)
        {
            case OrvSpeciallyExplodeType.SET_PointFire when Data.SpecialParams is [var buff, ..]:
                mRoot.UnitMgr.StartPointFireState(
                    mSkill.TeamID, (int)buff, mSkill.WeaponAntiDefense, mSkill.AttackWeaponCoef, mSkill.DamageType);
                break;
            case OrvSpeciallyExplodeType.SET_CreateBait when mUnitTarget is not null:
                foreach (OrvCollider collider in found)
                    collider.HoldObj!.BaitTarget = mUnitTarget;
                break;
            case OrvSpeciallyExplodeType.SET_ForceMove:
                foreach (OrvCollider collider in found)
                    collider.HoldObj!.ForceMovePoint = mSkill.CurPos;
                break;
            case OrvSpeciallyExplodeType.SET_Debuff_InheritDamage:
                // An inherited damage of 0 counts as none, and the row's damage takes its place.
                float damage = mSkill._InheritDamage != 0 ? mSkill._InheritDamage : Data._wDamage;
                foreach (OrvCollider collider in found)
                {
                    foreach (fInt buff in Data.SpecialParams)
                        GiveBuff((int)buff, collider.HoldObj!, damage);
                }
                break;
            case OrvSpeciallyExplodeType.SET_TeamBetray when Data.SpecialParams is [var buff, var population, ..]:
                TurnSome(found, (int)buff, (int)population);
                break;
            case OrvSpeciallyExplodeType.SET_DeadExplode:
                // Only empties the hit points; CheckHurt still calls Hit afterwards for those that
                // hold a unit.
                foreach (OrvCollider collider in found)
                    collider.HoldObj!.UnitAttribute.SetHp(0);
                break;
        }
    }

    private void EndEffect()
    {
        mUnitTarget?.UnitAttribute.Dead();
        mUnitTarget = null;
        // Five values are required; the sixth is optional.
        if (Effect == OrvSpeciallyExplodeType.SET_CreateExplode && Data.SpecialParams is { Length: >= 5 } values)
            CreateExplosions(values);
    }

    /// <summary>
    /// SpecialParams is empty if any value is unreadable, and then no bait comes.
    /// </summary>
    private void CreateBait(fInt[] values)
    {
        if (values.Length == 0)
            return;
        mUnitTarget = CreateUnit((int)values[0], mSkill.CurPos);
        if (mUnitTarget is not null && values.Length == 2)
            GiveBuff((int)values[1], mUnitTarget, 0);
    }

    /// <summary>Turns units until the population that may change sides is used up.</summary>
    private void TurnSome(List<OrvCollider> found, int buff, int population)
    {
        // Counts anew at each hit. With a limit of 5 and populations 3, 3, 2, the first turns, the
        // second is passed over (6 > 5) and the third fills the limit.
        int turned = 0;
        foreach (OrvCollider collider in found)
        {
            OrvUnit unit = collider.HoldObj!;
            if (unit.mSoldierAttribute is not { } soldier || turned + soldier.UnitData._unitPopulation > population)
                continue;
            GiveBuff(buff, unit, 0);
            turned += soldier.UnitData._unitPopulation;
            if (turned == population)
                return;
        }
    }

    private void CreateUnits(List<int>[] lists)
    {
        if (lists.Length == 0)
            return;
        List<int> armies = lists[0];
        // Keeps the outer ring inside the radius: 10 armies and radius 6 give 6 / (1 + 2) = 2, so
        // the rings reach 2 and 4 at most.
        fInt step = Data._wDamageRadius / (armies.Count / mMatrixDirs.Length + 2);
        Span<int> places = stackalloc int[mMatrixDirs.Length];
        for (int i = 0; i < armies.Count; i++)
        {
            (int ring, int place) = Math.DivRem(i, places.Length);
            fVector3 way = mMatrixDirs[Draw(places, place)] * step * (ring + 1);
            Vector3 position = mRoot.GetWalkabledPos(mSkill.CurPos + way, true);
            // The place is already drawn, so a unit that fails to come leaves a gap.
            if (CreateUnit(mRoot.Battle.GetArmyMaxID(armies[i]), position) is not { } unit)
                continue;
            unit._InheritDamage = mSkill._InheritDamage;
            unit.Active();
            for (int buff = 0; lists.Length > 1 && buff < lists[1].Count; buff++)
                GiveBuff(lists[1][buff], unit, mSkill._InheritDamage);
        }
    }

    private OrvUnit? CreateUnit(int row, Vector3 position) => mRoot.UnitMgr.CreateUnitParam().UnitData(row)
        .Pos(position).Dir(mSkill.CurDir).Teamid(mSkill.TeamID).GenerateUnit();

    /// <summary>Explosions roll from behind the centre to ahead of it, cell by cell.</summary>
    private void CreateExplosions(fInt[] values)
    {
        // Every client must round alike: the spacings pass through floats, and so does the rotation.
        fInt aside = (float)values[0], ahead = (float)values[1];
        fInt stretch = values.Length == 6 ? values[5] : 1;
        Quaternion rotation = Quaternion.FromTo(Vector3.Right, mSkill.CurDir) * Quaternion.FromAxisAngle(Vector3.Up, 270);
        Span<int> cells = stackalloc int[GridCells];
        for (int i = 0; i < (int)values[2]; i++)
        {
            // After 25 explosions the cells are dealt afresh, so later ones fall on the same cells
            // with the same delays.
            int cell = Draw(cells, i % GridCells);
            (int row, int column) = Math.DivRem(cell, GridSide);
            // Cell 7 is row 1, column 2: nothing aside and one stretched step along the other
            // axis, before rotation. Its delay is 7 times the fifth value, whatever the order of
            // drawing.
            fVector3 offset = rotation * (Vector3)new fVector3((2 - column) * aside, default, (2 - row) * stretch * ahead);
            mRoot.SkillMgr.CreateExplode(
                (int)values[3], mRoot.GetWalkabledPos(mSkill.CurPos + offset, true), mSkill.CurDir, mSkill.TeamID,
                mSkill.WeaponAntiDefense, mSkill.AttackWeaponCoef, -1, mSkill._InheritDamage, cell * (float)values[4],
                mSkill._InheritBuffLevel);
        }
    }

    /// <summary>Draws one of the positions, each once before any comes again.</summary>
    /// <param name="drawn">How many have been drawn; at 0 all are there again.</param>
    private int Draw(Span<int> places, int drawn)
    {
        // Callers must keep the same span and count drawn up from 0, staying below its length.
        for (int i = 0; drawn == 0 && i < places.Length; i++)
            places[i] = i;
        int left = places.Length - drawn;
        int chosen = mRoot.Random.Range(1, left) - 1;
        int place = places[chosen];
        // The last place left fills the gap: drawing 1 from 0 1 2 3 4 leaves 0 4 2 3 for the next
        // call.
        places[chosen] = places[left - 1];
        return place;
    }
}
