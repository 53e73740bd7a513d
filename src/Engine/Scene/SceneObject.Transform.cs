namespace Engine;

public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix localToWorld = Matrix.Identity;
    private bool moved = true;

    /// <summary>Increments whenever this object or an ancestor has moved: caches of derived data compare it.</summary>
    public int TransformVersion { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get => parent is null ? localRotation : parent.Rotation * localRotation;
        set => LocalRotation = parent is null ? value : parent.Rotation.Inverse * value;
    }

    /// <summary>The world rotation as Euler angles in degrees, applied z, then x, then y.</summary>
    public Vector3 Euler
    {
        get => Rotation.Euler;
        set => Rotation = Quaternion.FromEuler(value);
    }

    public Vector3 LocalEuler
    {
        get => localRotation.Euler;
        set => LocalRotation = Quaternion.FromEuler(value);
    }

    /// <summary>
    /// The product of its own and its ancestors' scales: exact unless a rotated object has a non-uniformly scaled ancestor.
    /// </summary>
    public Vector3 WorldScale => parent is null ? localScale : Vector3.Scale(parent.WorldScale, localScale);

    public Vector3 Right => Rotation * Vector3.Right;
    public Vector3 Up => Rotation * Vector3.Up;

    /// <summary>
    /// Its forward direction. Setting it rotates the object there and keeps it upright; a zero vector changes nothing.
    /// </summary>
    public Vector3 Forward
    {
        get => Rotation * Vector3.Forward;
        set
        {
            if (value.Normalized.LengthSquared > 0)
                Rotation = Quaternion.LookAt(value);
        }
    }

    public Matrix LocalToWorld
    {
        get
        {
            if (moved)
            {
                Matrix local = Matrix.FromTransform(localPosition, localRotation, localScale);
                localToWorld = parent is null ? local : Matrix.MultiplyAffine(parent.LocalToWorld, local);
                moved = false;
            }
            return localToWorld;
        }
    }

    public Matrix WorldToLocal => LocalToWorld.Inverse;

    public Vector3 ToWorldPoint(Vector3 local) => LocalToWorld.TransformPoint(local);
    public Vector3 ToLocalPoint(Vector3 world) => WorldToLocal.TransformPoint(world);

    private void SetWorldTransform(Vector3 position, Quaternion rotation, Vector3 size)
    {
        Vector3 parentScale = parent?.WorldScale ?? Vector3.One;
        localScale = new(Divide(size.X, parentScale.X), Divide(size.Y, parentScale.Y), Divide(size.Z, parentScale.Z));
        Rotation = rotation;
        Position = position;

        static float Divide(float size, float parentScale) => parentScale == 0 ? size : size / parentScale;
    }

    /// <summary>
    /// <see cref="TransformVersion"/> for callers that compare it without reading the transform: only a transform that has been
    /// read reports its next change.
    /// </summary>
    internal int ObserveTransform()
    {
        _ = LocalToWorld;
        return TransformVersion;
    }

    /// <summary>Marks the descendants dirty too, unless they already are and haven't been read since.</summary>
    private void MarkMoved()
    {
        TransformVersion++;
        if (moved)
            return;
        moved = true;
        foreach (SceneObject child in children)
            child.MarkMoved();
    }
}
