using Engine;

namespace Orvane.Level;

/// <summary>Something that stands in the level.</summary>
public class OrvElementData
{
    public int uniqueId;
    public ElementType elementType;
    public string? name;

    /// <summary>The row that describes it; a building's is in "tDefense".</summary>
    public int tableId;

    public Vector3 position;
    public int teamId;
    public Quaternion rotation;

    /// <summary>Where it faces.</summary>
    public Vector3 forward;

    public Vector3 scale;
    public readonly List<CollideInfo> mCollideInfo = [];

    public enum ElementType
    {
        SimpleObject = 1,
        Defense = 2,
        LevelUnit = 3,
    }

    public void AddCollideInfo(CapsuleCollider capsule) => mCollideInfo.Add(CollideInfo.Of(capsule));

    public void AddCollideInfo(BoxCollider box) => mCollideInfo.Add(new()
    {
        typeName = nameof(BoxCollider),
        centerPosition = box.Center,
        size = box.Size,
    });

    public void ClearCollideInfo() => mCollideInfo.Clear();

    /// <summary>A shape that others can't pass.</summary>
    public struct CollideInfo
    {
        public string? typeName;
        public Vector3 centerPosition;
        public float height;
        public float radius;

        /// <summary>A capsule's axis.</summary>
        public int direction;

        public Vector3 size;

        /// <summary>Where a box looks.</summary>
        public Vector3 rotation;

        internal static CollideInfo Of(CapsuleCollider capsule) => new()
        {
            typeName = nameof(CapsuleCollider),
            centerPosition = capsule.Center,
            height = capsule.Height,
            radius = capsule.Radius,
            direction = capsule.Axis,
        };
    }
}
