using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Orvane;

/// <summary>
/// Finds colliders by position. A collider is filed by its centre but stays where it is as long as it overlaps the quad it was
/// filed in, so most moves cost one comparison. Branches and leaves are reused: a space that has found its size allocates
/// nothing.
/// </summary>
public partial class OrvQuadSpace
{
    /// <summary>As many branches as a large battle's units need: made before the fight, none is made in it.</summary>
    private const int UsualBranches = 64;

    private readonly Stack<OrvQuadBranch> BranchPool = [];
    private readonly Stack<OrvQuadLeaf> LeafPool = [];
    private readonly Stack<List<OrvQuadLeaf>> TempPool = [];
    private readonly Dictionary<OrvCollider, OrvQuadLeaf> LeafLookup = [];

    /// <summary>In the order of first filing, which is the order of <see cref="Update"/>.</summary>
    private readonly List<OrvQuadLeaf> Leafs = [];

    private readonly OrvQuadBranch Root;

    /// <param name="splitCount">The number of leaves at which a branch splits.</param>
    public OrvQuadSpace(int splitCount, in OrvQuadRect region)
    {
        SplitCount = splitCount;
        Root = new(this);
        Root.SetUp(null, region);
        for (int i = 0; i < UsualBranches; i++)
            BranchPool.Push(new(this));
    }

    /// <inheritdoc cref="OrvQuadSpace(int, in OrvQuadRect)"/>
    public OrvQuadSpace(int splitCount, float x, float y, float width, float height)
        : this(splitCount, new OrvQuadRect(x, y, width, height))
    {
    }

    public int SplitCount { get; private set; }

    public OrvQuadRect RootRect => Root.SelfQuad;

    public void Insert(OrvCollider collidable)
    {
        if (!LeafLookup.TryGetValue(collidable, out OrvQuadLeaf? leaf))
        {
            leaf = CreateLeaf(collidable);
            LeafLookup.Add(collidable, leaf);
            Leafs.Add(leaf);
        }
        // Filing twice moves the leaf: in two branches it would outlive its collider.
        leaf.Branch?.Leaves.Remove(leaf);
        Root.Insert(leaf);
    }

    public void Remove(OrvCollider collidable)
    {
        if (!LeafLookup.Remove(collidable, out OrvQuadLeaf? leaf))
            return;
        Leafs.Remove(leaf);
        leaf.Branch?.Remove(leaf);
        Recycle(leaf);
    }

    /// <summary>
    /// Files the colliders again that have left their branch's quad. One that has left the field is found by no search until it
    /// is back on it.
    /// </summary>
    public void Update()
    {
        foreach (OrvQuadLeaf leaf in Leafs)
        {
            if (leaf.Branch is not { } branch)
            {
                if (Root.Holds(leaf))
                    Root.Insert(leaf);
                continue;
            }
            if (branch.Holds(leaf))
                continue;
            branch.Refile(leaf);
            if (leaf.Branch is null && !leaf.HasLeft)
                Log.Error(" no Branch in update ");
            leaf.HasLeft |= leaf.Branch is null;
        }
    }

    /// <summary>Lists the colliders that overlap an area; true when the list holds any in the end.</summary>
    /// <param name="collidables">A new list is made when there is none.</param>
    /// <param name="maxCount">Branches are left out once the list holds this many; 0 or less is no limit.</param>
    /// <param name="reset">Empties the list first.</param>
    public bool SearchArea(
        in OrvQuadRect quad,
        [NotNull] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt = null,
        int maxCount = -1,
        bool reset = true) =>
        SearchArea(quad, null, ref collidables, filt, maxCount, reset);

    /// <inheritdoc cref="SearchArea(in OrvQuadRect, ref List{OrvCollider}?, SearchFiltFunc?, int, bool)"/>
    /// <param name="IgnoreRect">Branches that lie inside it are left out.</param>
    public bool SearchArea(
        in OrvQuadRect quad,
        in OrvQuadRect? IgnoreRect,
        [NotNull] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt = null,
        int maxCount = -1,
        bool reset = true)
    {
        Prepare(ref collidables, reset);
        Root.SearchRect(quad, IgnoreRect, collidables, filt, maxCount);
        return collidables.Count > 0;
    }

    /// <inheritdoc cref="SearchArea(in OrvQuadRect, ref List{OrvCollider}?, SearchFiltFunc?, int, bool)"/>
    public bool SearchArea(
        float x,
        float y,
        float width,
        float height,
        [NotNull] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt = null,
        int maxCount = -1) =>
        SearchArea(new OrvQuadRect(x, y, width, height), ref collidables, filt, maxCount);

    /// <summary>Lists the colliders around a point; otherwise as the search of an area.</summary>
    public bool SearchPoint(
        float x,
        float y,
        [NotNull] ref List<OrvCollider>? collidables,
        SearchFiltFunc? filt = null,
        int maxCount = -1,
        bool reset = true)
    {
        Prepare(ref collidables, reset);
        Root.SearchPoint(x, y, collidables, filt, maxCount);
        return collidables.Count > 0;
    }

    /// <summary>1 when a collider that passes the filter overlaps the area, else 0.</summary>
    public int GetRectState(in OrvQuadRect pos, SearchFiltFunc? filt) =>
        filt is not null && Root.HoldsAny(pos, filt) ? 1 : 0;

    /// <summary>Whether a collider stands in the way from start to end.</summary>
    public bool IsBlock(fVector3 start, fVector3 end)
    {
        fVector3 middle = (start + end) * (fInt)0.5f;
        fInt length = (end - start).magnitude;
        return Root.IsBlock(start, end, new OrvQuadRect(middle.x, middle.z, length, length));
    }

    /// <summary>Lists the colliders that overlap one that is filed here.</summary>
    public bool FindCollisions(OrvCollider collidable, [NotNull] ref List<OrvCollider>? collidables)
    {
        collidables ??= new(LeafLookup.Count);
        collidables.Clear();
        if (LeafLookup.TryGetValue(collidable, out OrvQuadLeaf? leaf))
            leaf.Branch?.FindCollisions(leaf, collidables);
        return collidables.Count > 0;
    }

    public int CountBranches() => Root.CountBranches();

    /// <summary>Appends every branch's quad, each followed by the bounds of its own colliders: for drawing the space.</summary>
    public void AllRect(List<OrvQuadRect> rects) => Root.GetAllRect(rects);

    /// <summary>Empties the space and gives it another region.</summary>
    public void Reset(int splitCount, in OrvQuadRect region)
    {
        Clear();
        SplitCount = splitCount;
        Root.SetUp(null, region);
    }

    public void Clear()
    {
        LeafLookup.Clear();
        Leafs.Clear();
        Root.Clear();
    }

    private static void Prepare([NotNull] ref List<OrvCollider>? collidables, bool reset)
    {
        collidables ??= [];
        if (reset)
            collidables.Clear();
    }

    private OrvQuadBranch CreateBranch(OrvQuadBranch parent, in OrvQuadRect quad)
    {
        if (!BranchPool.TryPop(out OrvQuadBranch? branch))
            branch = new(this);
        branch.SetUp(parent, quad);
        return branch;
    }

    private OrvQuadLeaf CreateLeaf(OrvCollider collidable)
    {
        if (!LeafPool.TryPop(out OrvQuadLeaf? leaf))
            leaf = new();
        leaf.Collidable = collidable;
        return leaf;
    }

    private void Recycle(OrvQuadBranch branch)
    {
        branch.Clear();
        BranchPool.Push(branch);
    }

    private void Recycle(OrvQuadLeaf leaf)
    {
        (leaf.Branch, leaf.Collidable, leaf.HasLeft) = (null, null!, false);
        LeafPool.Push(leaf);
    }
}
