using System.Text.Json.Serialization;
using Engine;

namespace Orvane;

/// <summary>
/// How a level's editor found out which cells are free. Battles only read <see cref="up"/>, for the openings between
/// cells; the rest is kept for the next edit.
/// </summary>
public class GraphCollision
{
    [JsonInclude] public ColliderType type;
    [JsonInclude] public float diameter;
    [JsonInclude] public float height;
    [JsonInclude] public float collisionOffset;
    [JsonInclude] public RayDirection rayDirection;
    [JsonInclude] public GraphLayers mask;
    [JsonInclude] public GraphLayers heightMask;
    [JsonInclude] public float fromHeight;
    [JsonInclude] public bool thickRaycast;
    [JsonInclude] public float thickRaycastDiameter;
    [JsonInclude] public bool unwalkableWhenNoGround;
    [JsonInclude] public bool use2D;
    [JsonInclude] public bool collisionCheck;
    [JsonInclude] public bool heightCheck;
    [JsonInclude] public Vector3 up;

    public enum ColliderType
    {
        Sphere,
        Capsule,
        Ray,
    }

    public enum RayDirection
    {
        Up,
        Down,
        Both,
    }

    /// <summary>A set of layers, a bit each.</summary>
    public record struct GraphLayers(int value);
}
