namespace Engine;

/// <summary>Where new particles spawn around their emitter, and in which direction they move.</summary>
[Serialized]
public sealed class ParticleShape
{
    public ParticleShapeKind Kind = ParticleShapeKind.Cone;

    /// <summary>Of a sphere, or of a cone's base.</summary>
    public float Radius = 0.1f;

    /// <summary>How far a cone's sides lean out, in degrees.</summary>
    public float Angle = 15;

    /// <summary>How far up a cone they may begin.</summary>
    public float Length;

    /// <summary>Of a box.</summary>
    public Vector3 Size = Vector3.One;

    /// <summary>A random position and unit direction.</summary>
    internal (Vector3 Position, Vector3 Direction) Next()
    {
        switch (Kind)
        {
            case ParticleShapeKind.Sphere:
                Vector3 direction = AnyDirection();
                return (direction * (Radius * MathF.Cbrt(GameRandom.Range(0f, 1f))), direction);
            case ParticleShapeKind.Box:
                return (new(Size.X * Side(), Size.Y * Side(), Size.Z * Side()), Vector3.Up);
            default:
                float azimuth = GameRandom.Range(0, 2 * MathF.PI), out01 = MathF.Sqrt(GameRandom.Range(0f, 1f)), lean = Angle * out01 * Maths.DegreesToRadians;
                var side = new Vector3(Maths.Cos(azimuth), 0, Maths.Sin(azimuth));
                Vector3 up = Vector3.Up * Maths.Cos(lean) + side * Maths.Sin(lean);
                return (side * (Radius * out01) + up * (Length > 0 ? GameRandom.Range(0, Length) : 0), up);
        }

        static float Side() => GameRandom.Range(-0.5f, 0.5f);
    }

    internal void Rescale(float factor)
    {
        Radius *= factor;
        Angle *= factor;
        Length *= factor;
        Size *= factor;
    }

    private static Vector3 AnyDirection()
    {
        float up = GameRandom.Range(-1f, 1f), azimuth = GameRandom.Range(0, 2 * MathF.PI), side = MathF.Sqrt(1 - up * up);
        return new(side * Maths.Cos(azimuth), up, side * Maths.Sin(azimuth));
    }
}
