namespace Orvane;

public partial class OrvQuadSpace
{
    /// <summary>One filed collider.</summary>
    public sealed class OrvQuadLeaf
    {
        /// <summary>The branch that lists the leaf; null once the collider has left the field.</summary>
        public OrvQuadBranch? Branch;

        public OrvCollider Collidable = null!;

        /// <summary>It was out of the field once, and the log says so.</summary>
        public bool HasLeft;
    }
}
