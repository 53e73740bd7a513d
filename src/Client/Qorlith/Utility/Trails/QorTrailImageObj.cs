namespace Qorlith;

/// <summary>A bullet's streak. It stays where the bullet was first seen, and grows after it.</summary>
public class QorTrailImageObj : IPooledObject
{
    /// <summary>The share of the bullet's way that it covers.</summary>
    private const float LengthShare = 0.65f;

    private Widget trailImage = null!;
    private Color mSourceColor;

    internal Widget Image => trailImage;

    /// <summary>Makes its widget, unless it has one; the pool outlives a battle's canvas.</summary>
    public void Init(QorTrailCanvas canvas)
    {
        if (trailImage != null)
            return;
        trailImage = canvas.TrailImage!.Owner.Instantiate(canvas.Trf).Get<Widget>()!;
        mSourceColor = trailImage.Color;
        trailImage.Owner.Active = true;
        OnEnterPool();
    }

    /// <param name="dir">Of length 1.</param>
    /// <param name="length">How far the bullet has flown.</param>
    public void Active(Vector3 dir, Vector3 pos, float length)
    {
        SceneObject streak = trailImage.Owner;
        trailImage.Color = mSourceColor;
        streak.LocalRotation = Quaternion.FromAxisAngle(Vector3.Forward, QorBulletEmitter.HeadingOf(dir));
        // Its pivot is a corner, and its middle belongs on the bullet's path.
        streak.Position = pos - Vector3.Cross(dir, Vector3.Up) * (trailImage.Height / 2);
        streak.LocalScale = Vector3.One;
        Update(length);
    }

    public void Update(float length) => trailImage.Width = length * LengthShare;

    /// <param name="force">From 1, the template's colour, to 0, gone.</param>
    public void UpdateColor(float force) => trailImage.Color = mSourceColor * force;

    /// <summary>Shrunk instead of deactivated, which would make the panel sort its widgets at every shot.</summary>
    public void OnEnterPool() => (trailImage.Owner.LocalPosition, trailImage.Owner.LocalScale) = (Vector3.Zero, Vector3.Zero);
}
