/*
 * Picks whom a skill works on, once, when CheckActive activates it. SearchTarget fills
 * mImpactPhalanxs by the search type, and SpurtingTarget then derives mSpurtingPhalanxs from it,
 * so the two must run in that order. If no target is found, ActiveSkill ends the skill. Slots are
 * numbered column by column: adding 1 moves along a column, adding ColumnSize moves along a row.
 */
namespace Orvane.SLGPVP;

public partial class OrvSLGSkill
{
    /// <summary>From a slot to its neighbours by number, whichever column they lie in.</summary>
    private static readonly int[] neighbours = [1, -1, OrvSLGCamp.ColumnSize, -OrvSLGCamp.ColumnSize];

    private void SearchTarget(OrvSLGCamp camp)
    {
        var type = (OrvSLGSearchType)mData.search_type;
        // For these conditions MeetsCondition has already put the phalanxes below the threshold
        // into the list. SSST_ACTIVE_TARGET keeps them; any other search must clear them first or
        // they would be hit as well.
        bool pickedByCondition = mData.active_type >= (int)OrvSLGActiveType.SSAT_HP;
        if (type != OrvSLGSearchType.SSST_ACTIVE_TARGET || !pickedByCondition)
        {
            mImpactPhalanxs.Clear();
            Search(camp, type);
        }
        string search = OrvSLGSSKillTypeStr.Of(OrvSLGSSKillTypeStr.SearchTypeStr, mData.search_type);
        mMgr.Write(search, "搜索目标 -> 目标数量 ", mImpactPhalanxs.Count, Names(mImpactPhalanxs));
    }

    private void Search(OrvSLGCamp camp, OrvSLGSearchType type)
    {
        switch (type)
        {
            case OrvSLGSearchType.SSST_RANDOM_ARMY:
                AddRandomArmy(camp);
                break;
            case OrvSLGSearchType.SSST_RANDOM_ROW:
                AddRandomRow(camp);
                break;
            case OrvSLGSearchType.SSST_RANDOM_COLUMN:
                AddRandomColumn(camp);
                break;
            case OrvSLGSearchType.SSST_LARGEST_ARMY:
                AddLargestArmy(camp);
                break;
            // SSST_ACTIVE_TARGET gets here only when the condition named no phalanxes, as with a
            // round or the total hit points, and then works like SSST_ALL.
            case OrvSLGSearchType.SSST_ARMY or OrvSLGSearchType.SSST_ALL or OrvSLGSearchType.SSST_ACTIVE_TARGET:
                for (int slot = 0; slot < OrvSLGCamp.SlotCount; slot++)
                    if (type != OrvSLGSearchType.SSST_ARMY || camp[slot]?.PhalanxType == mData.search_value)
                        AddLiving(camp, slot);
                break;
        }
    }

    /// <summary>Each living phalanx draws; the lowest draw is hit, of equal ones the last.</summary>
    private void AddRandomArmy(OrvSLGCamp camp)
    {
        OrvSLGPhalanx? chosen = null;
        int lowest = int.MaxValue;
        foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
        {
            if (phalanx is not { CurHP: not 0 })
                continue;
            int drawn = mMgr.Random.Range(0, 100);
            // Draws of 40, 12 and 12 pick the third phalanx. Only the living draw, so the number
            // of draws depends on who is left.
            if (drawn <= lowest)
                (chosen, lowest) = (phalanx, drawn);
        }
        if (chosen is not null)
            mImpactPhalanxs.Add(chosen);
    }

    private void AddRandomRow(OrvSLGCamp camp)
    {
        int row = mMgr.Random.Range(0, OrvSLGCamp.ColumnSize - 1);
        // Tries each row once, wrapping around, until one has a living phalanx: with a ColumnSize
        // of 3 and a start at 2, the order is 2, 0, 1.
        for (int tries = 0; tries < OrvSLGCamp.ColumnSize && mImpactPhalanxs.Count == 0; tries++)
        {
            for (int slot = row; slot < OrvSLGCamp.SlotCount; slot += OrvSLGCamp.ColumnSize)
                AddLiving(camp, slot);
            row = (row + 1) % OrvSLGCamp.ColumnSize;
        }
    }

    /// <summary>After an empty column the search goes on by one slot, not by a column: all resolvers do so.</summary>
    private void AddRandomColumn(OrvSLGCamp camp)
    {
        int first = OrvSLGCamp.ColumnSize * mMgr.Random.Range(0, OrvSLGCamp.ColumnSize - 1);
        for (int tries = 0; tries < OrvSLGCamp.ColumnSize && mImpactPhalanxs.Count == 0; tries++)
        {
            for (int slot = first; slot < first + OrvSLGCamp.ColumnSize; slot++)
                AddLiving(camp, slot);
            // With a ColumnSize of 3, a start at slot 3 searches slots 3 to 5, then 0 to 2, then 1
            // to 3. A start at 0 gets no further than slot 4, so the list can stay empty though
            // phalanxes live beyond.
            first = first + 1 < OrvSLGCamp.ColumnSize ? first + 1 : 0;
        }
    }

    private void AddLargestArmy(OrvSLGCamp camp)
    {
        OrvSLGPhalanx? largest = null;
        float most = 0;
        foreach (OrvSLGPhalanx? phalanx in camp.mPhalanxs)
        {
            if (phalanx is not { CurHP: not 0 })
                continue;
            // Soldiers left, a wounded one counted whole: 255 of 1000 hit points with 100 soldiers
            // is 25.5, so 26.
            float soldiers = MathF.Ceiling(phalanx.CurHP / ((float)phalanx.HP / phalanx.TotalCount));
            // Of equal counts the first slot wins, unlike in AddRandomArmy.
            if (soldiers > most)
                (largest, most) = (phalanx, soldiers);
        }
        if (largest is not null)
            mImpactPhalanxs.Add(largest);
    }

    private void AddLiving(OrvSLGCamp camp, int slot)
    {
        if (camp[slot] is { CurHP: not 0 } phalanx)
            mImpactPhalanxs.Add(phalanx);
    }

    private void SpurtingTarget(OrvSLGCamp camp)
    {
        if (mData.spurting_type == (int)OrvSLGSpurtingType.SSPT_NO_SUPPORT)
            return;
        // FormationID counts from 1, slots from 0. With a ColumnSize of 3, slot 4 looks at 5, 3, 7
        // and 1. The index can leave the grid, as with -1 from slot 0, so the camp's indexer has
        // to accept that. The Contains checks keep a target from being splashed as a neighbour and
        // a neighbour from being listed twice. The order found matters, because SpurtHp pairs by
        // position.
        foreach (OrvSLGPhalanx target in mImpactPhalanxs)
            foreach (int way in neighbours)
                if (camp[target.FormationID - 1 + way] is { CurHP: not 0 } neighbour
                    && !mImpactPhalanxs.Contains(neighbour) && !mSpurtingPhalanxs.Contains(neighbour))
                    mSpurtingPhalanxs.Add(neighbour);
        mMgr.Write("搜索溅射目标 -> 目标数量 ", mSpurtingPhalanxs.Count, Names(mSpurtingPhalanxs));
    }

    /// <summary>
    /// Write drops its line when logging is off, but its arguments are evaluated anyway, so the
    /// names are joined only when needed.
    /// </summary>
    private string Names(List<OrvSLGPhalanx> phalanxs) => mMgr.EnableLog
        ? string.Join(' ', phalanxs.Select(NameOf))
        : "";
}
