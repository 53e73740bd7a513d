/*
 * Files colliders in a tree of quads, so that a search can pass over whole areas it doesn't touch.
 * Insert walks down by the collider's centre and calls SplitUp when a branch reaches the space's
 * SplitCount; Refile climbs from a branch that a collider has left to one that still holds it.
 * Searches test a branch's own leaves, then go down into its children. Remove and Refile can lead
 * to KeepBranchValid, which returns branches without leaves to the space's pool. SetUp must run
 * before a new or pooled branch is used.
 */
using Engine;

namespace Orvane;

public partial class OrvQuadSpace
{
    /// <summary>
    /// One quad of the tree. Until it splits it lists all leaves itself; afterwards only those whose centre lies on a
    /// dividing line. It stays split, however few leaves remain.
    /// </summary>
    public sealed class OrvQuadBranch(OrvQuadSpace space)
    {
        /// <summary>
        /// Has room for the count at which the branch splits, so the space must set SplitCount
        /// before it makes a branch.
        /// </summary>
        public readonly List<OrvQuadLeaf> Leaves = new(space.SplitCount);
        public OrvQuadRect SelfQuad;

        private readonly OrvQuadRect[] Quads = new OrvQuadRect[4];
        /// <summary>
        /// Shares its index with Quads. A slot is null until a centre falls into that quarter, and
        /// again once pruned.
        /// </summary>
        private readonly OrvQuadBranch?[] Branches = new OrvQuadBranch?[4];
        private OrvQuadBranch? Parent;
        /// <summary>
        /// Set by SplitUp and taken back only by Clear, so it outlasts the pruning of all children.
        /// </summary>
        private bool Split;

        /// <summary>Nothing is filed here or below, so searches needn't look.</summary>
        private bool Empty = true;

        /// <summary>
        /// Leaves, Split and Empty are not touched here, so the branch must be new or cleared.
        /// </summary>
        internal void SetUp(OrvQuadBranch? parent, in OrvQuadRect quad)
        {
            (Parent, SelfQuad) = (parent, quad);
            fInt half = 0.5f;
            fInt midX = quad.mMinX + (quad.mMaxX - quad.mMinX) * half;
            fInt midY = quad.mMinY + (quad.mMaxY - quad.mMinY) * half;
            // A quad from 0 to 100 on both axes is cut at 50. Neighbours share that line exactly,
            // and as Contains leaves out edges, a centre at 50 lies in neither.
            Quads[0].Set(quad.mMinX, quad.mMinY, midX, midY);
            Quads[1].Set(midX, quad.mMinY, quad.mMaxX, midY);
            Quads[2].Set(midX, midY, quad.mMaxX, quad.mMaxY);
            Quads[3].Set(quad.mMinX, midY, midX, quad.mMaxY);
        }

        /// <summary>Files a leaf here or, by its centre, below.</summary>
        internal void Insert(OrvQuadLeaf leaf)
        {
            OrvQuadBranch branch = this;
            // Each branch on the way down is marked, or searches would skip the leaf.
            branch.Empty = false;
            while (branch.Split && branch.ChildFor(leaf) is { } child)
            {
                branch = child;
                branch.Empty = false;
            }
            branch.Leaves.Add(leaf);
            leaf.Branch = branch;
            // With a SplitCount of 4, the fourth leaf splits the branch. A branch already split
            // may list any number.
            if (!branch.Split && branch.Leaves.Count >= space.SplitCount)
                branch.SplitUp();
        }

        /// <summary>
        /// The leaf's own Branch still points here afterwards; the space resets it by recycling the
        /// leaf.
        /// </summary>
        internal void Remove(OrvQuadLeaf leaf)
        {
            Leaves.Remove(leaf);
            Parent?.KeepBranchValid();
        }

        /// <summary>Whether a leaf may stay: its collider still overlaps the quad.</summary>
        internal bool Holds(OrvQuadLeaf leaf)
        {
            ref OrvQuadRect bound = ref leaf.Collidable.Bound;
            // Contains matters for a collider without width on the quad's edge: at x = 0 in a quad
            // from 0 to 10, Intersects is false.
            return SelfQuad.Contains(bound) || SelfQuad.Intersects(bound);
        }

        /// <summary>Takes a leaf out and files it from the next branch upwards that still holds it, if one does.</summary>
        internal void Refile(OrvQuadLeaf leaf)
        {
            Leaves.Remove(leaf);
            // Stays null if no branch above holds the leaf, which is how Update sees that it left
            // the field.
            leaf.Branch = null;
            OrvQuadBranch? holder = Parent;
            while (holder is not null && !holder.Holds(leaf))
                holder = holder.Parent;
            holder?.Insert(leaf);
            // Pruning has to wait until the leaf is filed: done earlier, it could send the holder
            // itself to the pool.
            if (Leaves.Count == 0)
                (Parent ?? this).KeepBranchValid();
        }

        internal void SearchRect(
            in OrvQuadRect pos, in OrvQuadRect? IgnoreRect, List<OrvCollider> found, SearchFiltFunc? filt, int maxCount)
        {
            // The limit is checked on entering a branch, not per leaf, so the list can end up
            // longer than maxCount.
            if (Empty || IsFull(found, maxCount) || !SelfQuad.Intersects(pos))
                return;
            // This leaves out branches, not colliders: ignoring 0 to 50 skips a quad of that size
            // with all below it, but not the leaves listed in its parent of 0 to 100.
            if (IgnoreRect.HasValue && IgnoreRect.GetValueOrDefault().Contains(SelfQuad))
                return;
            foreach (OrvQuadLeaf leaf in Leaves)
            {
                OrvCollider collider = leaf.Collidable;
                if (pos.Intersects(collider.Bound) && (filt is null || filt.SearchFiltCollider(collider)))
                    found.Add(collider);
            }
            foreach (OrvQuadBranch? child in Branches)
                child?.SearchRect(pos, IgnoreRect, found, filt, maxCount);
        }

        internal void SearchPoint(fInt x, fInt y, List<OrvCollider> found, SearchFiltFunc? filt, int maxCount)
        {
            // Contains leaves out edges, so the point leads into at most one of the four children.
            if (Empty || IsFull(found, maxCount) || !SelfQuad.Contains(x, y))
                return;
            foreach (OrvQuadLeaf leaf in Leaves)
            {
                OrvCollider collider = leaf.Collidable;
                if (collider.Bound.Contains(x, y) && (filt is null || filt.SearchFiltCollider(collider)))
                    found.Add(collider);
            }
            foreach (OrvQuadBranch? child in Branches)
                child?.SearchPoint(x, y, found, filt, maxCount);
        }

        /// <summary>
        /// Stops at the first match and calls the filter unchecked, so it mustn't be null;
        /// GetRectState sees to that.
        /// </summary>
        internal bool HoldsAny(in OrvQuadRect pos, SearchFiltFunc filt)
        {
            if (Empty || !SelfQuad.Intersects(pos))
                return false;
            foreach (OrvQuadLeaf leaf in Leaves)
            {
                if (pos.Intersects(leaf.Collidable.Bound) && filt.SearchFiltCollider(leaf.Collidable))
                    return true;
            }
            foreach (OrvQuadBranch? child in Branches)
            {
                if (child is not null && child.HoldsAny(pos, filt))
                    return true;
            }
            return false;
        }

        internal bool IsBlock(Vector3 start, Vector3 end, in OrvQuadRect around)
        {
            if (Empty || !SelfQuad.Intersects(around))
                return false;
            foreach (OrvQuadLeaf leaf in Leaves)
            {
                ref OrvQuadRect bound = ref leaf.Collidable.Bound;
                // The ray of IntersectBack doesn't stop at end, so the cheaper test against the
                // area around the way comes first and also bounds it.
                if (around.Intersects(bound) && bound.IntersectBack(start, end))
                    return true;
            }
            foreach (OrvQuadBranch? child in Branches)
            {
                if (child is not null && child.IsBlock(start, end, around))
                    return true;
            }
            return false;
        }

        /// <summary>Own leaves first, then those below, then those of the branches above.</summary>
        internal void FindCollisions(OrvQuadLeaf own, List<OrvCollider> found)
        {
            ref OrvQuadRect bound = ref own.Collidable.Bound;
            AddOverlapping(own, bound, found);
            // No exclusion of own is needed below, because a leaf is listed in one branch only and
            // this one lists it.
            foreach (OrvQuadBranch? child in Branches)
                child?.SearchRect(bound, null, found, null, -1);
            for (OrvQuadBranch? above = Parent; above is not null; above = above.Parent)
                above.AddOverlapping(own, bound, found);
        }

        internal int CountBranches()
        {
            int count = 1;
            foreach (OrvQuadBranch? child in Branches)
                count += child?.CountBranches() ?? 0;
            return count;
        }

        internal void GetAllRect(List<OrvQuadRect> rects)
        {
            rects.Add(SelfQuad);
            foreach (OrvQuadLeaf leaf in Leaves)
                rects.Add(leaf.Collidable.Bound);
            foreach (OrvQuadBranch? child in Branches)
                child?.GetAllRect(rects);
        }

        /// <summary>Gives everything below back to the pools.</summary>
        internal void Clear()
        {
            (Parent, Split, Empty) = (null, false, true);
            // Each child clears its own subtree before it is pooled, so this reaches all levels.
            for (int i = 0; i < Branches.Length; i++)
                Prune(i);
            foreach (OrvQuadLeaf leaf in Leaves)
                space.Recycle(leaf);
            Leaves.Clear();
        }

        /// <summary>
        /// Entries already in the list count too if the caller chose not to empty it.
        /// </summary>
        private static bool IsFull(List<OrvCollider> found, int maxCount) => maxCount > 0 && found.Count >= maxCount;

        private void AddOverlapping(OrvQuadLeaf own, in OrvQuadRect bound, List<OrvCollider> found)
        {
            foreach (OrvQuadLeaf leaf in Leaves)
            {
                if (leaf != own && bound.Intersects(leaf.Collidable.Bound))
                    found.Add(leaf.Collidable);
            }
        }

        /// <summary>The child whose quad surrounds the leaf's centre; null for a centre on a dividing line.</summary>
        private OrvQuadBranch? ChildFor(OrvQuadLeaf leaf)
        {
            ref OrvQuadRect bound = ref leaf.Collidable.Bound;
            for (int i = 0; i < Quads.Length; i++)
            {
                // Children are made on demand, and Insert files the leaf in or below the new one
                // at once.
                if (Quads[i].Contains(bound.mX, bound.mY))
                    return Branches[i] ??= space.CreateBranch(this, Quads[i]);
            }
            // Also reached when the centre lies outside the quad while the collider still overlaps
            // it; the leaf then stays with this branch.
            return null;
        }

        private void SplitUp()
        {
            // Inserting can split a child while this list is still being walked, so each nested
            // call takes a list of its own.
            if (!space.TempPool.TryPop(out List<OrvQuadLeaf>? moving))
                moving = [];
            moving.AddRange(Leaves);
            Leaves.Clear();
            // Must be set before the leaves go back in, or Insert would list them here again and
            // split without end.
            Split = true;
            foreach (OrvQuadLeaf leaf in moving)
                Insert(leaf);
            moving.Clear();
            space.TempPool.Push(moving);
        }

        /// <summary>Prunes children that hold nothing, here and as far up as branches have become empty.</summary>
        private void KeepBranchValid()
        {
            for (OrvQuadBranch? branch = this; branch is not null; branch = branch.Parent)
            {
                bool inUse = branch.Leaves.Count > 0;
                for (int i = 0; i < branch.Branches.Length; i++)
                {
                    if (branch.Branches[i] is { } child && !child.HoldsLeaves())
                        branch.Prune(i);
                    inUse |= branch.Branches[i] is not null;
                }
                // A branch in use keeps all those above it in use, so the climb can stop.
                if (inUse)
                    return;
            }
        }

        /// <summary>
        /// Empty can be relied on when true. When false it may be out of date, since removing a
        /// leaf doesn't set it, so the subtree is searched and the finding kept.
        /// </summary>
        private bool HoldsLeaves()
        {
            if (Empty)
                return false;
            if (Leaves.Count > 0)
                return true;
            foreach (OrvQuadBranch? child in Branches)
            {
                if (child is not null && child.HoldsLeaves())
                    return true;
            }
            Empty = true;
            return false;
        }

        private void Prune(int child)
        {
            if (Branches[child] is not { } branch)
                return;
            Branches[child] = null;
            space.Recycle(branch);
        }
    }
}
