/*
 * Moves, emits, bounds and draws the particles of a source. OnAnimate first flies the existing
 * ones and then emits new ones, which EmitFor spreads over the frame itself. Positions and
 * velocities are in world space when InWorld is set and otherwise in the object's space, so
 * forces, bounds and new particles are converted to match. Settle removes the dead and measures
 * the box and margin that WorldBounds combines.
 */
using System.Runtime.InteropServices;

namespace Engine;

public sealed partial class ParticleSource
{
    private const float EarthGravity = 9.81f;

    /// <summary>
    /// Encloses the particles' centres only, in the space they are simulated in; reach adds their
    /// extent in world units.
    /// </summary>
    private Box places;
    private float reach;

    /// <summary>Where it stood when it last emitted: what it leaves behind in the world fills the way since then.</summary>
    private Vector3? lastPosition;

    /// <summary>Whether the dead are away and the bounds fit.</summary>
    private bool isSettled;

    public override Box WorldBounds
    {
        get
        {
            if (!isSettled)
                Settle();
            Box bounds = InWorld ? places : Owner.LocalToWorld.Around(places);
            return new(bounds.Center, bounds.HalfSize + Vector3.One * reach);
        }
    }

    internal override int ParticleCount => particles.Count;

    /// <summary>Its object's place: the middle of what flies moves about, and would change who covers whom in every frame.</summary>
    internal override Vector3 SortPoint(in Box bounds) => Owner.Position;

    protected internal override Mesh? DrawnMesh => particles.Count == 0 ? null : Mesh ?? Game.Drawing.ParticleSquare;

    /// <summary>How large it is in the world, apart from its parents unless they count.</summary>
    internal Vector3 Scale => ScalesWithParents ? Owner.WorldScale : Owner.LocalScale;

    /// <summary>
    /// Flying comes first, or new particles would move a whole frame on top of the part that
    /// EmitFor gives them. Those in the air fly on after emission has ended.
    /// </summary>
    internal override void OnAnimate()
    {
        if (particles.Count > 0)
            Fly(Clock.Delta);
        if (isEmitting)
            EmitFor(Clock.Delta);
    }

    /// <summary>For each particle its place, its colour and its part of the texture, as this camera sees it.</summary>
    internal override int MatricesIn(DrawList frame, Camera camera)
    {
        Span<Vector4> rows = frame.AddRows(particles.Count * DrawList.ParticleRows, out int start);
        var look = new ParticleLook(this, camera);
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            // Writes into the front of the span, which then moves on by one particle's rows.
            look.Write(particle, rows);
            rows = rows[DrawList.ParticleRows..];
        }
        return start;
    }

    /// <summary>
    /// Drops the leftover fraction and the last position, so a new round neither inherits a
    /// particle nor fills the way from where the previous one ended.
    /// </summary>
    private void BeginRound()
    {
        time = toEmit = 0;
        lastPosition = null;
        isEmitting = IsOn;
    }

    private void Fly(float seconds)
    {
        Vector3 pull = Push - Vector3.Up * (EarthGravity * Gravity);
        // The pull is given along world axes: world particles take it scaled, local ones need it
        // turned into the object's space.
        pull = InWorld ? Vector3.Scale(pull, Scale) : Owner.Rotation.Inverse * pull;
        // Dividing keeps the factor above 0 for any drag from 0 up, so long frames can't reverse
        // the flight: drag 2 over 0.5 s keeps half.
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
        // With a duration of 5, a step from 4.9 to 5.1 wraps to 0.1, and the bursts from 0 up to
        // 0.1 are added for the new round. Without looping, this is the last frame that emits.
        if (time >= Duration)
        {
            isEmitting = Loops;
            time = Duration > 0 ? time % Duration : 0;
            if (Emits && Loops)
                count += FromBursts(0, time);
        }
        // Marks where the new ones begin, as the loop below must not shift older particles.
        int first = particles.Count;
        Emit(count);
        // Zero on the first emission of a round, when no last position is known.
        Vector3 way = InWorld ? Owner.Position - (lastPosition ?? Owner.Position) : default;
        lastPosition = Owner.Position;
        // Within a frame they come one after another, not all at its end.
        foreach (ref Particle particle in Particles[first..])
        {
            float ago = Chance.Between(0f, 1f);
            // One born 0.25 of a frame ago has flown for that quarter and starts a quarter of the
            // way back.
            particle.Position += particle.Velocity * (ago * seconds) - way * ago;
        }
    }

    private int FromRate(float seconds)
    {
        toEmit += Rate * OverRound(RateOverRound) * seconds;
        int count = (int)toEmit;
        // The fraction carries over: 2.5 due emits 2, and the next 2.5 makes 3.
        toEmit -= count;
        return count;
    }

    private int FromBursts(float from, float until)
    {
        int count = 0;
        foreach (Vector2 burst in Bursts)
        {
            // The end is excluded, so a burst on the border of two frames fires in just one of
            // them.
            if (burst.X >= from && burst.X < until)
                count += (int)burst.Y;
        }
        return count;
    }

    private float OverRound(Curve? curve) => curve?.At(Duration > 0 ? time / Duration : 0) ?? 1;

    private Particle Make(in ParticleStart start)
    {
        (Vector3 position, Vector3 direction) = Shape.Next();
        // Converts only what the shape gives; a position or velocity in start is taken as it is.
        if (InWorld)
            (position, direction) = (Owner.ToWorldPoint(position), Owner.Rotation * Vector3.Scale(direction, Scale));
        float lifetime = start.Lifetime ?? Differ(StartLifetime, LifetimeSpread);
        return new()
        {
            Position = start.Position ?? position,
            Velocity = start.Velocity ?? direction * (Differ(StartSpeed, SpeedSpread) * OverRound(SpeedOverRound)),
            Rotation = start.Rotation ?? StartRotation + new Vector3(0, 0, Chance.Between(-RotationSpread, RotationSpread)),
            Spin = StartSpin + Chance.Between(-SpinSpread, SpinSpread),
            Size = Vector3.One * (start.Size ?? Differ(StartSize, SizeSpread) * OverRound(SizeOverRound)),
            Color = start.Color ?? StartColor,
            Lifetime = lifetime,
            StartLifetime = lifetime,
            FirstPicture = Sheet.BeginsAnywhere ? Chance.Between(0, Sheet.Count) : 0,
        };

        // A value of 2 with a spread of 0.25 gives 1.5 to 2.5.
        static float Differ(float value, float spread) => value * (1 + Chance.Between(-spread, spread));
    }

    private void Settle()
    {
        isSettled = true;
        particles.RemoveAll(static particle => particle.Lifetime < 0);
        if (particles.Count == 0)
        {
            (places, reach) = (new(InWorld ? Owner.Position : default, default), 0);
            return;
        }
        Vector3 min = particles[0].Position, max = min;
        float size = 0, speed = 0;
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(particles))
        {
            min = Vector3.Min(min, particle.Position);
            max = Vector3.Max(max, particle.Position);
            size = MathF.Max(size, MathF.Max(particle.Size.X, particle.Size.Y));
            // Compares squares and takes a single root after the loop.
            speed = MathF.Max(speed, particle.Velocity.LengthSquared);
        }
        places = Box.Between(min, max);
        // Starts at 1, so a curve that only shrinks particles doesn't tighten the bounds.
        float growth = 1;
        foreach (CurveKey key in SizeOverLife is null ? [] : SizeOverLife.Keys)
            growth = MathF.Max(growth, key.Value);
        Vector3 scale = Scale;
        // Size 0.5, growth 2, speed 10 and stretch 0.1 at scale 1 reach 2 units.
        reach = (size * growth + MathF.Sqrt(speed) * Stretch) * MathF.Max(scale.X, scale.Y);
    }
}
