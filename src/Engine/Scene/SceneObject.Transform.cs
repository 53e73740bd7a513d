namespace Engine;

public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix localToWorld = Matrix.Identity;
    private bool moved = true;

    /// <summary>Rises whenever this object or one above it has moved: whoever keeps something derived compares it.</summary>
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

    /// <summary>Degrees about the world's axes, applied z, then x, then y.</summary>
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

    /// <summary>The scales from the top down, multiplied: exact unless a turned object stands in an uneven one.</summary>
    public Vector3 WorldScale => parent is null ? localScale : Vector3.Scale(parent.WorldScale, localScale);

    public Vector3 Right => Rotation * Vector3.Right;
    public Vector3 Up => Rotation * Vector3.Up;

    /// <summary>Where it looks. Set to any direction, it turns there with its head up; a zero one changes nothing.</summary>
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

    private void SetWorldPlace(Vector3 position, Quaternion rotation, Vector3 size)
    {
        Vector3 above = parent?.WorldScale ?? Vector3.One;
        localScale = new(Part(size.X, above.X), Part(size.Y, above.Y), Part(size.Z, above.Z));
        Rotation = rotation;
        Position = position;

        static float Part(float size, float above) => above == 0 ? size : size / above;
    }

    /// <summary>
    /// <see cref="TransformVersion"/> for those who compare it without asking for the place: only what has been looked at tells
    /// of its next move.
    /// </summary>
    internal int ObserveTransform()
    {
        _ = LocalToWorld;
        return TransformVersion;
    }

    /// <summary>What is below has moved too, unless it was marked already and nobody has looked since.</summary>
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
