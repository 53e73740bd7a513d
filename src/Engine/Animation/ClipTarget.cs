/*
 * Ties one clip track to the property it drives and passes that property around as a Vector4, so
 * callers can blend positions, rotations, scales and component members alike. The constructor
 * resolves the names once; Approach and Add then read and write through Value. Value assumes that
 * the binding was resolved, so ClipState checks IsFound before each use.
 */
namespace Engine;

/// <summary>A track's binding to an object in the playing hierarchy. An unresolved one does nothing.</summary>
internal readonly struct ClipTarget
{
    private readonly ClipChannel kind;
    private readonly SceneObject? sceneObject;
    private readonly Component? component;
    private readonly ClipMember? member;

    public ClipTarget(SceneObject root, in ClipTrack track)
    {
        kind = track.Channel;
        sceneObject = track.Path.Length == 0 ? root : root.FindChild(track.Path);
        if (sceneObject is null || kind != ClipChannel.Member)
            return;
        // Splits at the first dot only: "Label.color" gives "Label" and "color", while any later
        // dots stay in the second part.
        string[] names = track.Member.Split('.', 2);
        component = FindComponent(sceneObject, names[0]);
        member = component is null || names.Length < 2 ? null : ClipMember.Find(component.GetType(), names[1]);
        // A missing component, a name without a dot or an unknown member clears the object too,
        // because IsFound looks at nothing else.
        sceneObject = member is null ? null : sceneObject;
    }

    public bool IsFound => sceneObject is not null;

    public Vector4 Value
    {
        get
        {
            switch (kind)
            {
                case ClipChannel.Rotation:
                    Quaternion rotation = sceneObject!.LocalRotation;
                    return new(rotation.X, rotation.Y, rotation.Z, rotation.W);
                case ClipChannel.Member:
                    return member!.Get(component!);
                default:
                    Vector3 v = kind == ClipChannel.Position ? sceneObject!.LocalPosition : sceneObject!.LocalScale;
                    return new(v.X, v.Y, v.Z, 0);
            }
        }
        set
        {
            switch (kind)
            {
                case ClipChannel.Rotation:
                    // Componentwise blending in Approach shortens a quaternion, so its length is
                    // restored here.
                    sceneObject!.LocalRotation = ToQuaternion(value).Normalized;
                    break;
                case ClipChannel.Position:
                    sceneObject!.LocalPosition = value.Xyz;
                    break;
                case ClipChannel.Scale:
                    sceneObject!.LocalScale = value.Xyz;
                    break;
                default:
                    member!.Set(component!, value);
                    break;
            }
        }
    }

    /// <summary>Interpolates from the current value towards another.</summary>
    public void Approach(in Vector4 value, float t)
    {
        // At full weight the value is written exactly, whatever the current one is.
        if (t >= 1)
        {
            Value = value;
            return;
        }
        Vector4 now = Value;
        // A quaternion and its negative are the same rotation; only the nearer one takes the short arc.
        bool isFar = kind == ClipChannel.Rotation && now.X * value.X + now.Y * value.Y + now.Z * value.Z + now.W * value.W < 0;
        // Without the flip, going halfway from (0, 0, 0, 1) to (0, 0, 0, -1) would give all zeros,
        // which is no rotation.
        Value = now + ((isFar ? value * -1 : value) - now) * t;
    }

    /// <summary>Adds a fraction of the difference between two values.</summary>
    public void Add(in Vector4 first, in Vector4 value, float t)
    {
        if (kind != ClipChannel.Rotation)
        {
            // With first 2, value 5 and t 0.5 this adds 1.5. Repeated calls accumulate unless the
            // caller restores the value in between.
            Value += (value - first) * t;
            return;
        }
        // The turn from first to value is scaled by t, starting from no turn, and applied in the
        // object's own axes.
        Quaternion rotation = ToQuaternion(Value) * Quaternion.Slerp(Quaternion.Identity, ToQuaternion(first).Inverse * ToQuaternion(value).Normalized, t);
        Value = new(rotation.X, rotation.Y, rotation.Z, rotation.W);
    }

    private static Component? FindComponent(SceneObject owner, string name) =>
        owner.Components.FirstOrDefault(candidate => IsCalled(candidate.GetType(), name));

    /// <summary>Whether it is a class of this name or derives from one: "Widget" means labels and sprites too.</summary>
    private static bool IsCalled(Type? type, string name)
    {
        // Ends with null once the base classes run out, which means no match.
        while (type is not null && type.Name != name)
            type = type.BaseType;
        return type is not null;
    }

    private static Quaternion ToQuaternion(in Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}
