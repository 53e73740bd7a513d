using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Orvane;

/// <summary>
/// The spaces of a battle: barriers that stop fire, buildings that give cover, the units of each team, and those of the
/// teams that are everyone's enemy. Teams with the same last digit share a space.
/// </summary>
public class OrvSpaceList
{
    private const int TeamSlots = 10;

    private readonly OrvQuadSpace?[] mTeamSpaces = new OrvQuadSpace?[TeamSlots];
    private readonly List<int> mEnemyTeams = [];
    private readonly fInt mSplitCount;
    private readonly fInt mX;
    private readonly fInt mY;
    private readonly fInt mWidth;
    private readonly fInt mLength;
    private readonly OrvQuadSpace mBarrierSpace;
    private readonly OrvQuadSpace mShieldSpace;
    private OrvQuadSpace? mAllEnemySpace;
    private bool mNeedUpdateBarrierSpace;
    private bool mNeedUpdateShieldSpace;

    /// <param name="x">The centre of the battle field.</param>
    /// <param name="y">The centre of the battle field.</param>
    public OrvSpaceList(fInt splitCount, fInt x, fInt y, fInt width, fInt length)
    {
        (mSplitCount, mX, mY, mWidth, mLength) = (splitCount, x, y, width, length);
        mBarrierSpace = CreateSpace();
        mShieldSpace = CreateSpace();
    }

    /// <summary>
    /// Who fights both sides lists team 2 before team 1: for the second player of a duel, to whom the first is team 2. So both
    /// clients find the same units in the same order.
    /// </summary>
    internal bool IsSecondTeamFirst { get; set; }

    public OrvQuadSpace BarrierSpace => mBarrierSpace;

    public void PushBarrierSpace(OrvCollider collider) => mBarrierSpace.Insert(collider);

    public void PopBarrierSpace(OrvCollider collider)
    {
        mBarrierSpace.Remove(collider);
        mNeedUpdateBarrierSpace = true;
    }

    public void PushShieldSpace(OrvCollider collider) => mShieldSpace.Insert(collider);

    public void PopShieldSpace(OrvCollider collider)
    {
        mShieldSpace.Remove(collider);
        mNeedUpdateShieldSpace = true;
    }

    /// <exception cref="IndexOutOfRangeException">The team has no space: it is below 1 or ends in 0.</exception>
    public void PushTeamSpace(int team_id, OrvCollider collider)
    {
        ref OrvQuadSpace? space = ref mAllEnemySpace;
        if (!IsAllEnemy(team_id))
            space = ref mTeamSpaces[team_id % TeamSlots - 1];
        space ??= CreateSpace();
        space.Insert(collider);
    }

    public void PopTeamSpace(int team_id, OrvCollider collider)
    {
        if (IsAllEnemy(team_id))
            mAllEnemySpace?.Remove(collider);
        else if (team_id > 0 && team_id % TeamSlots != 0)
            mTeamSpaces[team_id % TeamSlots - 1]?.Remove(collider);
    }

    /// <summary>Barriers seldom move, so their space is only gone through after one was taken out.</summary>
    public void UpdateBarrierSpace()
    {
        if (mNeedUpdateBarrierSpace)
            mBarrierSpace.Update();
        mNeedUpdateBarrierSpace = false;
    }

    public void UpdateShieldSpace()
    {
        if (mNeedUpdateShieldSpace)
            mShieldSpace.Update();
        mNeedUpdateShieldSpace = false;
    }

    public void UpdateTeamSpace()
    {
        foreach (OrvQuadSpace? space in mTeamSpaces)
            space?.Update();
        mAllEnemySpace?.Update();
    }

    /// <summary>The teams that a team fights. The next call fills the same list again.</summary>
    public List<int> GetEnemyTeamID(int team_id)
    {
        mEnemyTeams.Clear();
        switch (team_id)
        {
            case 100:
                AddTeamsExcept(0);
                break;
            case <= 0 or (> 100 and < 200):
                mEnemyTeams.Add(team_id);
                break;
            case < 10 or (>= 20 and < 30):
                AddTeamsExcept(team_id % TeamSlots);
                break;
            case < 20:
                mEnemyTeams.Add(team_id % TeamSlots);
                break;
        }
        return mEnemyTeams;
    }

    public int GetTeamRectState(int team_id, in OrvQuadRect pos, SearchFiltFunc? filt) =>
        SearchedSpace(team_id)?.GetRectState(pos, filt) ?? 0;

    /// <inheritdoc cref="OrvQuadSpace.SearchArea(in OrvQuadRect, in OrvQuadRect?, ref List{OrvCollider}?, SearchFiltFunc?, int, bool)"/>
    /// <remarks>Leaves the list alone when the team has no space.</remarks>
    public bool SearchTeamArea(
        int team_id,
        in OrvQuadRect quad,
        in OrvQuadRect? IgnoreRect,
        [NotNullIfNotNull(nameof(collidables))] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt,
        int maxCount,
        bool reset) =>
        SearchedSpace(team_id) is { } space && space.SearchArea(quad, IgnoreRect, ref collidables, filt, maxCount, reset);

    /// <summary><see cref="SearchTeamArea"/> for the teams that are everyone's enemy.</summary>
    public bool SearchAllEnemTeamArea(
        in OrvQuadRect quad,
        in OrvQuadRect? IgnoreRect,
        [NotNullIfNotNull(nameof(collidables))] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt,
        int maxCount,
        bool reset) =>
        mAllEnemySpace is { } space && space.SearchArea(quad, IgnoreRect, ref collidables, filt, maxCount, reset);

    public bool SearchBarrierArea(
        in OrvQuadRect quad, [NotNull] ref List<OrvCollider>? collidables, SearchFiltFunc? filt, int maxCount) =>
        mBarrierSpace.SearchArea(quad, ref collidables, filt, maxCount);

    public bool SearchShieldArea(
        in OrvQuadRect quad, [NotNull] ref List<OrvCollider>? collidables, SearchFiltFunc? filt, int maxCount) =>
        mShieldSpace.SearchArea(quad, ref collidables, filt, maxCount);

    public bool IsBlockInBarrierArea(fVector3 start, fVector3 end) => mBarrierSpace.IsBlock(start, end);

    public void Clear()
    {
        mBarrierSpace.Clear();
        mShieldSpace.Clear();
        Array.Clear(mTeamSpaces);
        mAllEnemySpace = null;
    }

    private static bool IsAllEnemy(int team_id) => team_id is 100 or 200 or 300;

    private OrvQuadSpace CreateSpace() => new((int)mSplitCount, (float)mX, (float)mY, (float)mWidth, (float)mLength);

    private void AddTeamsExcept(int own)
    {
        for (int i = 0; i < mTeamSpaces.Length; i++)
        {
            if (mTeamSpaces[i] is not null && i + 1 != own)
                mEnemyTeams.Add(i + 1);
        }
        if (IsSecondTeamFirst && mEnemyTeams is [1, 2, ..])
            (mEnemyTeams[0], mEnemyTeams[1]) = (2, 1);
    }

    private OrvQuadSpace? SearchedSpace(int team_id)
    {
        if (team_id is < 0 or > 99)
            return null;
        int digit = team_id % TeamSlots;
        if (digit != 0)
            return mTeamSpaces[digit - 1];
        Log.Info("miss SearchTeamArea  0");
        return null;
    }
}
