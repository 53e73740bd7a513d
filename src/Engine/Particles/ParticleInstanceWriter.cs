/*
 * Turns particles into the rows that place, colour and texture one instance each. The constructor
 * reads the emitter's transform and the camera's axes once; Write then uses them for each
 * particle, picking axes by the facing, scaling them and packing them with the position.
 * AlongFlight and ComeForward change the size by reference, so both must run before the axes are
 * multiplied by it.
 */
namespace Engine;

/// <summary>Writes the instance data of one emitter's particles for one camera.</summary>
internal readonly ref struct ParticleInstanceWriter
{
    private readonly ParticleEmitter source;
    private readonly Matrix transform;
    private readonly Quaternion rotation;
    private readonly Vector3 scale, eye, right, up, forward;
    private readonly bool isPerspective;

    public ParticleInstanceWriter(ParticleEmitter source, Camera camera)
    {
        this.source = source;
        SceneObject owner = source.Owner;
        (transform, rotation) = source.WorldSpace ? (Matrix.Identity, Quaternion.Identity) : (source.Transform, owner.Rotation);
        scale = source.Scale;
        SceneObject culler = camera.Owner;
        (eye, right, up, forward, isPerspective) = (culler.Position, culler.Right, culler.Up, culler.Forward, !camera.Orthographic);
    }

    /// <summary>Three rows for its transform, one for its colour, one for its UV rectangle.</summary>
    public void Write(in Particle particle, Span<Vector4> rows)
    {
        // Stays below 1 so that ColorAt finds another colour after its index. A start lifetime of
        // 0 counts as newborn, which avoids dividing by it.
        float life = particle.StartLifetime > 0 ? Math.Clamp(1 - particle.Lifetime / particle.StartLifetime, 0, 0.999f) : 0;
        Vector3 at = transform.TransformPoint(particle.Position);
        Vector3 size = Vector3.Scale(particle.Size, scale) * (source.SizeOverLife?.Evaluate(life) ?? 1);
        (Vector3 x, Vector3 y, Vector3 z) = source.Facing switch
        {
            ParticleFacing.Fixed => Axes(rotation * Quaternion.FromEuler(particle.Rotation)),
            ParticleFacing.Velocity => AlongFlight(rotation * particle.Velocity, at, ref size),
            _ => TowardsCamera(particle.Rotation.Z * Maths.DegreesToRadians),
        };
        if (source.Facing == ParticleFacing.Camera && source.Mesh is null)
            ComeForward(ref at, ref size);
        (x, y, z) = (x * size.X, y * size.Y, z * size.Z);
        // Each row holds one world coordinate of the three axes and then of the position, so the
        // axes stand in columns.
        rows[0] = new(x.X, y.X, z.X, at.X);
        rows[1] = new(x.Y, y.Y, z.Y, at.Y);
        rows[2] = new(x.Z, y.Z, z.Z, at.Z);
        Color color = particle.Color * ColorAt(life);
        rows[3] = new(color.R, color.G, color.B, color.A);
        rows[4] = source.Sheet.At(life, particle.StartFrame);
    }

    private static (Vector3, Vector3, Vector3) Axes(Quaternion rotation) => (rotation * Vector3.Right, rotation * Vector3.Up, rotation * Vector3.Forward);

    private (Vector3, Vector3, Vector3) TowardsCamera(float angle)
    {
        if (angle == 0)
            return (right, up, forward);
        float sine = Maths.Sin(angle), cosine = Maths.Cos(angle);
        return (right * cosine + up * sine, up * cosine - right * sine, forward);
    }

    /// <summary>
    /// Smoke represents a volume, not a flat quad that the ground cuts in half: so it is moved towards the camera by half its
    /// size and shrunk to look the same.
    /// </summary>
    private void ComeForward(ref Vector3 at, ref Vector3 size)
    {
        Vector3 toCamera = isPerspective ? eye - at : -forward;
        // At size 2 and distance 10, t is 0.1: it moves 1 unit and shrinks to 1.8, and 1.8 / 9
        // looks as large as 2 / 10.
        float distance = toCamera.Length, t = MathF.Min(size.Y / 2 / distance, 0.5f);
        if (!(distance > 0))
            return;
        at += toCamera * t;
        if (isPerspective)
            size *= 1 - t;
    }

    private (Vector3, Vector3, Vector3) AlongFlight(Vector3 velocity, Vector3 at, ref Vector3 size)
    {
        float speed = velocity.Length;
        size.Y += speed * source.Stretch;
        Vector3 ahead = speed > 0 ? velocity / speed : up, side = Vector3.Cross(ahead, at - eye).Normalized;
        // Flying straight towards or away from the eye leaves no side, so the camera's axes step
        // in; the stretched length stays.
        return side.LengthSquared > 0 ? (side, ahead, Vector3.Cross(side, ahead)) : (right, up, forward);
    }

    private Color ColorAt(float life)
    {
        Color[] colors = source.ColorsOverLife;
        if (colors.Length < 2)
            return colors.Length == 0 ? Color.White : colors[0];
        // With 3 colours and a life of 0.75 this is 1.5: halfway between the second and the third.
        float at = life * (colors.Length - 1);
        return Color.Lerp(colors[(int)at], colors[(int)at + 1], at - (int)at);
    }
}
