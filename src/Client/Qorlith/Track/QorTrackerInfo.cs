namespace Qorlith;

/// <summary>A kind of ambient mover. Each one draws a look and a path.</summary>
[Serialized]
public class QorTrackerInfo
{
    /// <summary>Seconds before a new mover shows.</summary>
    public float MinStartTime, MaxStartTime;

    public string TrackType = "";
    public TrackAssetInfo[] AssetInfos = [];
    public TrackActionInfo[] ActionInfos = [];

    [Serialized]
    public class TrackAssetInfo
    {
        /// <summary>It stops before obstacles and steps aside.</summary>
        public bool EnableAvoid = true;

        /// <summary>A column of several models, <see cref="TeamSpace"/> apart.</summary>
        public bool IsTeam;

        public float TeamSpace = 1;

        /// <summary>The unit template whose model it shows.</summary>
        public string AssetName = "";

        public float Speed;
        public Vector3 ColliderSize;
        public float Size = 1;

        /// <summary>Seconds that it stands aside before it looks whether the way is clear.</summary>
        public float WaitTime = 1;

        /// <summary>Of two that meet, the lower gives way.</summary>
        public int Priority;

        /// <summary>The layers of obstacles.</summary>
        public int CheckLayer;

        public string LayerName = "";

        /// <summary>Its clips for standing and for moving.</summary>
        public string[] Anims = [];

        public bool EnableFadeInOut;

        /// <summary>Fractions of the path: it fades in up to the first, and out from the second on.</summary>
        public float Start2FadeInPercent, FadeOutPercent2End;

        public Vector3 colliderSize => ColliderSize * Size;
    }

    [Serialized]
    public class PathInfo
    {
        public QorTrackPath? Path;
    }

    [Serialized]
    public class TrackActionInfo
    {
        private const int SamplesPerPoint = 20;

        /// <summary>A factor of the speed along the path, from 0 to 1. A value of 0 counts as 1.</summary>
        public Curve? Curve;

        /// <summary>At the end the mover turns back; otherwise it vanishes.</summary>
        public bool Loop;

        public PathInfo Sequence = new();

        // The control points of the spline in both directions. Content may leave them to GeneratePath.
        public Vector3[] PointPaths = [], PointReversedPaths = [];
        public float PathLength, ReversedPathLength;

        /// <summary>Makes the splines from the path's nodes, if it has two at least.</summary>
        public void GeneratePath()
        {
            if (Sequence.Path?.nodes is not { Count: >= 2 } nodes)
                return;
            PointPaths = QorTrackPathManager.PathControlPointGenerator([.. nodes]);
            nodes.Reverse();
            PointReversedPaths = QorTrackPathManager.PathControlPointGenerator([.. nodes]);
            (PathLength, ReversedPathLength) = (Measure(PointPaths), Measure(PointReversedPaths));
        }

        /// <summary>The two outer control points count as part of the path. Speeds in content are tuned to that.</summary>
        private static float Measure(Vector3[] controlPoints)
        {
            Vector3[] padded = QorTrackPathManager.PathControlPointGenerator(controlPoints);
            int steps = SamplesPerPoint * controlPoints.Length;
            float length = 0;
            Vector3 previous = QorTrackPathManager.Interp(padded, 0);
            for (int i = 1; i <= steps; i++)
            {
                Vector3 point = QorTrackPathManager.Interp(padded, (float)i / steps);
                length += Vector3.Distance(previous, point);
                previous = point;
            }
            return length;
        }
    }
}
