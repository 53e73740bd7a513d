/*
 * Sorts a list of colliders in place, lightest first. Sort orders blocks of 16 with SortByMoving,
 * then Merge joins neighbouring blocks, doubling their length each pass, through a buffer each
 * thread keeps for itself. The work runs on a span over the list's storage, so nothing may be
 * added or removed meanwhile.
 */
using System.Runtime.InteropServices;

namespace Orvane;

public partial class OrvUnitFilter
{
    /// <summary>Puts colliders in the order of their weights.</summary>
    public sealed class NearestComparer : IComparer<OrvCollider>
    {
        /// <summary>Up to here moving one by one beats merging.</summary>
        private const int ShortRun = 16;

        [ThreadStatic]
        private static OrvCollider[]? spare;

        public int Compare(OrvCollider? x, OrvCollider? y) =>
            x is null || y is null ? 0 : x.Weight.CompareTo(y.Weight);

        /// <summary>
        /// Equal weights stay in the order found. The framework's sorts don't promise that, and a battle's outcome hangs
        /// on it.
        /// </summary>
        public static void Sort(List<OrvCollider> colliders)
        {
            Span<OrvCollider> all = CollectionsMarshal.AsSpan(colliders);
            for (int start = 0; start < all.Length; start += ShortRun)
                SortByMoving(all[start..Math.Min(start + ShortRun, all.Length)]);
            for (int run = ShortRun; run < all.Length; run *= 2)
            {
                // With 40 colliders, the pass for 16 merges 0 to 31 and leaves 32 to 39, which
                // have no partner; the pass for 32 then merges 32 with 8.
                for (int start = 0; start + run < all.Length; start += 2 * run)
                    Merge(all[start..Math.Min(start + 2 * run, all.Length)], run);
            }
        }

        private static void SortByMoving(Span<OrvCollider> run)
        {
            for (int i = 1; i < run.Length; i++)
            {
                OrvCollider moving = run[i];
                int place = i;
                for (; place > 0 && run[place - 1].Weight > moving.Weight; place--)
                    run[place] = run[place - 1];
                run[place] = moving;
            }
        }

        private static void Merge(Span<OrvCollider> both, int firstLength)
        {
            if (spare is null || spare.Length < firstLength)
                spare = new OrvCollider[Math.Max(firstLength, 256)];
            Span<OrvCollider> first = spare.AsSpan(0, firstLength);
            both[..firstLength].CopyTo(first);
            int taken = 0, next = firstLength, place = 0;
            // On a tie the first half goes first, which keeps the order stable. Place stays below
            // next while first has items left, so no unread collider is overwritten.
            while (taken < firstLength && next < both.Length)
                both[place++] = both[next].Weight < first[taken].Weight ? both[next++] : first[taken++];
            first[taken..].CopyTo(both[place..]);
            // Drops the references, so the kept buffer doesn't hold colliders alive between sorts.
            first.Clear();
        }
    }
}
