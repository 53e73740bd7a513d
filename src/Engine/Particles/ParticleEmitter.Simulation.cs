/*
 * Moves, emits and measures the particles. Each frame OnAnimate first lets the live ones fly, then
 * emits new ones through EmitFor, Emit and Make; MatricesIn later writes them all out for a
 * camera. Emitting or touching Particles marks the bounds as outdated, and Settle removes the dead
 * and measures again, at the end of Fly or when WorldBounds is next read. BeginCycle must run
 * before automatic emission, as it resets the clock, the carried fraction and the last position.
 */
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class ParticleEmitter
{
    private const float EarthGravity = 9.81f;

    /// <summary>Seconds: particles are born and removed in whole frames.</summary>
    private const float Overstay = 0.2f;

    /// <summary>
    /// Encloses only the particles' centres, in world space or the object's space depending on
    /// WorldSpace; maxDistance is how far a particle may reach beyond its centre, in world units.
    /// </summary>
    private BoundingBox positionBounds;
    private float maxDistance;

    /// <summary>Its position at the last emission: world-space particles are spread along the path since then.</summary>
    private Vector3? lastPosition;

    /// <summary>Whether dead particles are removed and the bounds are current.</summary>
    private bool isSettled;

    public override BoundingBox WorldBounds
    {
        get
        {
            // Reading the bounds may therefore remove dead particles.
            if (!isSettled)
                Settle();
            BoundingBox bounds = WorldSpace ? positionBounds : Transform.TransformBounds(positionBounds);
            // The margin already includes the scale, so it is added after the transform.
            return new(bounds.Center, bounds.HalfExtents + Vector3.One * maxDistance);
        }
    }

    internal override int ParticleCount => particles.Count;

    /// <summary>
    /// Its object's position: the centre of the particles moves about, and would change the sort order every frame.
    /// </summary>
    internal override Vector3 SortPoint(in BoundingBox bounds) => Owner.Position;

    protected internal override Mesh? RenderMesh => particles.Count == 0 ? null : Mesh ?? Game.Rendering.ParticleQuad;

    /// <summary>Its scale in the world; the parents' scale is included only if it scales with them.</summary>
    internal Vector3 Scale => ScalesWithParents ? Owner.WorldScale : Owner.LocalScale;

    /// <summary>From its object's space to the world, with the same scale: particles fly as far as they are large.</summary>
    internal Matrix Transform =>
        ScalesWithParents ? Owner.LocalToWorld : Matrix.FromTransform(Owner.Position, Owner.Rotation, Owner.LocalScale);

    internal override void OnAnimate()
    {
        // Flying comes first: new particles get their share of this frame's movement in EmitFor
        // and would otherwise move twice.
        if (particles.Count > 0)
            Fly(Clock.Delta);
        if (isEmitting)
            EmitFor(Clock.Delta);
    }

    /// <summary>Writes each particle's transform, colour and UV rectangle for this camera.</summary>
    internal override int MatricesIn(DrawList frame, Camera camera)
    {
        Span<Vector4> rows = frame.AddRows(particles.Count * DrawList.ParticleRows, out int start);
        var writer = new ParticleInstanceWriter(this, camera);
        // Reads the list directly, since the Particles property would mark the bounds as outdated.
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            writer.Write(particle, rows);
            rows = rows[DrawList.ParticleRows..];
        }
        return start;
    }

    private void BeginCycle()
    {
        time = toEmit = 0;
        // Without this, the first particles would be spread along the way from where the last
        // cycle ended.
        lastPosition = null;
        isEmitting = IsActive;
        if (isEmitting && Emits)
            particles.EnsureCapacity(MostAlive());
    }

    /// <summary>With random lifetimes the count may first reach its peak long after the start, in an otherwise steady frame.</summary>
    private int MostAlive()
    {
        // The longest possible life, plus the time that a dead particle may wait for its frame to
        // end.
        float lifetime = StartLifetime * (1 + LifetimeSpread) + Overstay;
        // Bursts of several cycles can be alive together: 12 seconds of life in a cycle of 5
        // overlap 3 cycles.
        float cycles = Loops && Duration > 0 ? MathF.Ceiling(lifetime / Duration) : 1;
        float fromRate = Rate * (Loops ? lifetime : MathF.Min(lifetime, Duration));
        // The limit applies before the cast, so a huge rate can't overflow the integer; a negative
        // limit gives 0. With the default settings this is 10 * 1.2 + 1 = 13.
        return Math.Max(0, (int)MathF.Min(fromRate + 1 + cycles * FromBursts(0, Duration), Limit));
    }

    private void Fly(float seconds)
    {
        Vector3 pull = Acceleration - Vector3.Up * (EarthGravity * Gravity);
        // World-space particles need the scale here. The others only need the pull turned into the
        // object's space, as Transform scales their positions later.
        pull = WorldSpace ? Vector3.Scale(pull, Scale) : Owner.Rotation.Inverse * pull;
        // Stays between 0 and 1 for any drag from 0 up, so even a long frame can't reverse the
        // velocity: drag 2 over 0.1 seconds keeps 1 / 1.2, about 0.83.
        float kept = 1 / (1 + Drag * seconds);
        foreach (ref Particle particle in Particles)
        {
            particle.Lifetime -= seconds;
            particle.Velocity = (particle.Velocity + pull * seconds) * kept;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation.Z += particle.Spin * seconds;
        }
        Settle();
    }

    private void EmitFor(float seconds)
    {
        float before = time;
        time += seconds;
        int count = Emits ? FromRate(seconds) + FromBursts(before, time) : 0;
        if (time >= Duration)
        {
            isEmitting = Loops;
            // The excess carries over into the next cycle: with a duration of 5, a time of 5.1
            // becomes 0.1, and the bursts of that first 0.1 second are added below.
            time = Duration > 0 ? time % Duration : 0;
            if (Emits && Loops)
                count += FromBursts(0, time);
        }
        // Emit may add fewer than requested because of the limit, so the new particles are found
        // by this index and not by the count.
        int first = particles.Count;
        Emit(count);
        Vector3 moved = WorldSpace ? Owner.Position - (lastPosition ?? Owner.Position) : default;
        lastPosition = Owner.Position;
        // Births are spread over the frame, not all at its end.
        foreach (ref Particle particle in Particles[first..])
        {
            float ago = GameRandom.Range(0f, 1f);
            // Each particle is put back to where the object was at its birth and flown on from
            // there. If the object moved 2 units and ago is 0.25, it starts half a unit behind.
            particle.Position += particle.Velocity * (ago * seconds) - moved * ago;
        }
    }

    private int FromRate(float seconds)
    {
        // The fraction is carried between frames: at 10 per second and 0.016 seconds a frame adds
        // 0.16, so the seventh frame emits one and keeps 0.12.
        toEmit += Rate * OverCycle(RateOverCycle) * seconds;
        int count = (int)toEmit;
        toEmit -= count;
        return count;
    }

    private int FromBursts(float from, float until)
    {
        int count = 0;
        foreach (Vector2 burst in Bursts)
        {
            // The end is excluded, so a burst right on the border of two frames fires once, in the
            // later one.
            if (burst.X >= from && burst.X < until)
                count += (int)burst.Y;
        }
        return count;
    }

    private float OverCycle(Curve? curve) => curve?.Evaluate(Duration > 0 ? time / Duration : 0) ?? 1;

    private Particle Make(in ParticleOverrides start)
    {
        (Vector3 position, Vector3 direction) = Shape.Next();
        // Nothing transforms world-space particles later, so the shape's values are converted at
        // birth. Given start values are taken as they are, in the emitter's space.
        if (WorldSpace)
            (position, direction) = (Transform.TransformPoint(position), Owner.Rotation * Vector3.Scale(direction, Scale));
        float lifetime = start.Lifetime ?? Differ(StartLifetime, LifetimeSpread);
        return new()
        {
            Position = start.Position ?? position,
            Velocity = start.Velocity ?? direction * (Differ(StartSpeed, SpeedSpread) * OverCycle(SpeedOverCycle)),
            Rotation = start.Rotation ?? StartRotation + new Vector3(0, 0, GameRandom.Range(-RotationSpread, RotationSpread)),
            Spin = StartSpin + GameRandom.Range(-SpinSpread, SpinSpread),
            Size = Vector3.One * (start.Size ?? Differ(StartSize, SizeSpread) * OverCycle(SizeOverCycle)),
            Color = start.Color ?? StartColor,
            Lifetime = lifetime,
            StartLifetime = lifetime,
            StartFrame = Sheet.RandomStartFrame ? GameRandom.Range(0, Sheet.Count) : 0,
        };

        static float Differ(float value, float spread) => value * (1 + GameRandom.Range(-spread, spread));
    }

    private void Settle()
    {
        // From here on the Particles property must not be used, as it would clear this flag again.
        isSettled = true;
        particles.RemoveAll(static particle => particle.Lifetime < 0);
        if (particles.Count == 0)
        {
            (positionBounds, maxDistance) = (new(WorldSpace ? Owner.Position : default, default), 0);
            return;
        }
        Vector3 min = particles[0].Position, max = min;
        float size = 0, speed = 0;
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            size = MathF.Max(size, MathF.Max(particle.Size.X, particle.Size.Y));
            // Compares squares and takes a single root at the end.
            speed = MathF.Max(speed, particle.Velocity.LengthSquared);
        }
        positionBounds = BoundingBox.FromMinMax(min, max);
        // Starts at 1, so a curve that only shrinks the particles doesn't shrink the margin.
        float growth = 1;
        foreach (CurveKey key in SizeOverLife is null ? [] : SizeOverLife.Keys)
            growth = MathF.Max(growth, key.Value);
        Vector3 scale = Scale;
        // Size 2, growth 1.5, a top speed of 4 and stretch 0.5 give 3 + 2 = 5 before the scale.
        maxDistance = (size * growth + MathF.Sqrt(speed) * Stretch) * MathF.Max(scale.X, scale.Y);
    }
}
