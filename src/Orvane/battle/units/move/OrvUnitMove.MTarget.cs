using Engine;

namespace Orvane;

public partial class OrvUnitMove
{
    public enum MTargetType
    {
        /// <summary>After a unit.</summary>
        MTT_OBJ,

        MTT_POINT,

        /// <summary>Along a line of points.</summary>
        MTT_PATH,

        /// <summary>In a smooth curve through points.</summary>
        MTT_TRACK,
    }

    /// <summary>Where a unit is to go.</summary>
    public class MTarget
    {
        public MTargetType Type { get; private set; }
        public bool IsValid { get; set; }

        /// <summary>The last search found no way there.</summary>
        public bool IsUnreachable { get; set; }

        public OrvUnit? Target { get; private set; }
        public fVector3 TargetPosition { get; private set; }
        public List<Vector3>? Waypoints { get; private set; }
        public Vector3[] TrackPoints { get; private set; } = [];
        public float TotalDis { get; private set; }

        /// <summary>How much of the track the unit has behind it.</summary>
        public float CurDis { get; set; }

        public void SetTarget(fVector3 position) =>
            (Type, IsUnreachable, Target, TargetPosition, Waypoints) = (MTargetType.MTT_POINT, false, null, position, null);

        public void SetTarget(OrvUnit unit) =>
            (Type, IsUnreachable, Target, TargetPosition, Waypoints) = (MTargetType.MTT_OBJ, false, unit, unit.CurPos, null);

        public void SetTarget(List<Vector3> waypoints) =>
            (Type, IsUnreachable, Target, TargetPosition, Waypoints) = (MTargetType.MTT_PATH, false, null, default, waypoints);

        public void SetTarget(List<Vector3> waypoints, float dis)
        {
            SetTarget(waypoints);
            Type = MTargetType.MTT_TRACK;
            TrackPoints = TrackControlPointGenerator(waypoints);
            (TotalDis, CurDis) = (dis > 0 ? dis : TrackLength(waypoints), 0);
        }

        public void Clear() => (IsValid, Target, Waypoints) = (false, null, null);
    }
}
