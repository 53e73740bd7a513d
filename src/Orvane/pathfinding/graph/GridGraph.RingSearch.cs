using Engine;

namespace Orvane;

public partial class GridGraph
{
    /// <summary>The nearest suitable node so far, among cells that are visited ring by ring.</summary>
    private struct RingSearch(GridGraph graph, Vector3 position, NNConstraint constraint)
    {
        private float bestDistanceSqr = float.PositiveInfinity;

        public readonly float MaxDistance =>
            constraint.constrainDistance ? NiceAstarPath.maxNearestNodeDistance : float.PositiveInfinity;

        public GridNode? Best { get; private set; }

        /// <summary>The cell at the position itself may be farther off than the constraint allows.</summary>
        public bool TakeCentre(int x, int z)
        {
            GridNode node = graph.nodes[z * graph.width + x];
            if (constraint.Suitable(node))
                (Best, bestDistanceSqr) = (node, DistanceSqr(node));
            return Best is not null;
        }

        /// <summary>Looks at the cells that are so many steps away; false when the grid has none there.</summary>
        public bool Visit(int x, int z, int ring)
        {
            bool inside = false;
            for (int aside = x - ring; aside <= x + ring; aside++)
                inside |= VisitCell(aside, z + ring);
            for (int aside = x - ring; aside <= x + ring; aside++)
                inside |= VisitCell(aside, z - ring);
            for (int ahead = z - ring + 1; ahead < z + ring; ahead++)
                inside |= VisitCell(x - ring, ahead);
            for (int ahead = z - ring + 1; ahead < z + ring; ahead++)
                inside |= VisitCell(x + ring, ahead);
            return inside;
        }

        private bool VisitCell(int x, int z)
        {
            if (!graph.IsInside(x, z))
                return false;
            GridNode node = graph.nodes[z * graph.width + x];
            if (constraint.Suitable(node))
            {
                float distanceSqr = DistanceSqr(node);
                if (distanceSqr < bestDistanceSqr && distanceSqr < MaxDistance * MaxDistance)
                    (Best, bestDistanceSqr) = (node, distanceSqr);
            }
            return true;
        }

        private readonly float DistanceSqr(GridNode node) => ((Vector3)node.position - position).LengthSquared;
    }
}
