using Engine;

namespace Orvane.Unit;

/// <summary>The ground that a unit takes up, and what it sees from there.</summary>
public partial class OrvUnitAttribute
{
    /// <summary>The tag of ground that a standing unit locks.</summary>
    private const int LockedTag = 2;

    private static readonly Vector3 LockedHalfSize = new(0.5f, 0.5f, 0.5f);

    protected readonly List<OrvCollider> mCollider = [];

    /// <summary>The team in whose space the colliders are: a buff may have turned the unit since.</summary>
    protected int mFiledTeam;

    private BoundingBox mAStartGUOBounds;
    private bool mEnableGUO;
    private bool mIsSpaceLocked;

    public List<OrvCollider> Collider => mCollider;

    public OrvCollider? GetBaseCollider() => mCollider.Count == 0 ? null : mCollider[0];

    public virtual void RegisterQuadSpace()
    {
    }

    public virtual void RemoveQuadSpace()
    {
    }

    public virtual void UpdateQuadSpace()
    {
    }

    /// <summary>The collider nearest to a point. It becomes the first one.</summary>
    public OrvCollider? GetNearestCollider(fVector3 point)
    {
        if (mCollider.Count > 1)
        {
            foreach (OrvCollider collider in mCollider)
                collider.Weight = (collider.Bound.CenterPoint - point).sqrMagnitude;
            OrvUnitFilter.NearestComparer.Sort(mCollider);
        }
        return GetBaseCollider();
    }

    /// <summary>The first unit that no barrier hides.</summary>
    public OrvUnit? FiltUnit4Barrier(List<OrvCollider>? colliders)
    {
        if (colliders is null)
            return null;
        foreach (OrvCollider collider in colliders)
        {
            if (collider.HoldObj is { } unit && IsInSight(unit))
                return unit;
        }
        return null;
    }

    /// <summary>Appends up to so many units that no barrier hides.</summary>
    public void FiltUnit4Barriers(List<OrvUnit>? output, List<OrvCollider>? colliders, int maxcount)
    {
        if (output is null || colliders is null)
            return;
        for (int i = 0; i < colliders.Count && maxcount > 0; i++)
        {
            if (colliders[i].HoldObj is not { } unit || !IsInSight(unit))
                continue;
            output.Add(unit);
            maxcount--;
        }
    }

    /// <summary>Lets the unit lock the ground under it whenever it stands.</summary>
    public void CreateGUO(Vector3 centre)
    {
        mAStartGUOBounds = new(new(centre.X, 0, centre.Z), LockedHalfSize);
        mEnableGUO = true;
    }

    /// <summary>Paths of others avoid the unit from now on, if <see cref="CreateGUO"/> was called.</summary>
    public void LockSpace()
    {
        if (!mEnableGUO)
            return;
        UnlockSpace();
        mAStartGUOBounds.Center = mUnit.CurPos;
        TagGround(mAStartGUOBounds, LockedTag);
        mIsSpaceLocked = true;
    }

    public void UnlockSpace()
    {
        if (!mIsSpaceLocked)
            return;
        TagGround(mAStartGUOBounds, 0);
        mIsSpaceLocked = false;
    }

    /// <summary>Changes nothing about the ground but its tag.</summary>
    protected void TagGround(BoundingBox bounds, int tag) =>
        mRoot.Astar?.UpdateGraphs(new GraphUpdateObject(bounds) { updatePhysics = false, modifyTag = true, setTag = tag });

    /// <summary>Files a collider where searches look for this unit's team. Neutral units are not looked for.</summary>
    protected void PushTeamSpace(OrvCollider collider)
    {
        if (HasSpace(mFiledTeam))
            mRoot.SpaceList.PushTeamSpace(mFiledTeam, collider);
    }

    protected void PopTeamSpace(OrvCollider collider) => mRoot.SpaceList.PopTeamSpace(mFiledTeam, collider);

    private static bool HasSpace(int team) => team is 100 or 200 or 300 || team > 0 && team % 10 != 0;

    private bool IsInSight(OrvUnit unit) => !mRoot.SpaceList.IsBlockInBarrierArea(mUnit.CurPos, unit.CurPos);
}
