using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Smoke, fire, sparks, marks on the ground: many small quads that spawn around its object, move and fade. It emits them
/// automatically, or code emits and moves them one by one. Consecutive emitters with the same material share one draw call. This
/// file holds the settings, the other the simulation.
/// </summary>
public sealed partial class ParticleEmitter : Renderer
{
    /// <summary>Many times what a view has room for.</summary>
    private const int MostParticles = 100_000;

    /// <summary>Seconds for which it emits, or of one cycle if it loops.</summary>
    public float Duration = 5;

    public bool Loops = true;

    /// <summary>Starts whenever it is enabled.</summary>
    public bool PlaysOnEnable = true;

    /// <summary>Whether it emits automatically.</summary>
    public bool Emits = true;

    /// <summary>Particles per second.</summary>
    public float Rate = 10;

    /// <summary>Each burst's time within the cycle in seconds, and its particle count.</summary>
    public Vector2[] Bursts = [];

    /// <summary>Factors for rate, speed and size over a cycle, from 0 at its start to 1 at its end.</summary>
    public Curve? RateOverCycle, SpeedOverCycle, SizeOverCycle;

    /// <summary>The limit on live particles; above a hundred thousand it is that.</summary>
    public int MaxParticles = 1000;

    /// <summary>Particles stay where they are when the object moves, instead of moving along.</summary>
    public bool WorldSpace;

    /// <summary>
    /// It inherits its ancestors' scale, as effects in the UI must. Otherwise only its own object's scale counts: smoke over a
    /// tall tower isn't taller.
    /// </summary>
    public bool ScalesWithParents;

    public ParticleShape Shape = new();
    public ParticleFacing Facing;

    /// <summary>Each particle's mesh; null for a quad.</summary>
    public Mesh? Mesh;

    public float StartLifetime = 1;
    public float StartSpeed = 1;
    public float StartSize = 1;
    public Color StartColor = Color.White;
    public Vector3 StartRotation;

    /// <summary>Degrees per second.</summary>
    public float StartSpin;

    /// <summary>The random variation of lifetime, speed and size: 0.2 is up to a fifth more or less.</summary>
    public float LifetimeSpread, SpeedSpread, SizeSpread;

    /// <summary>The random variation of the z rotation and the spin, in degrees to either side.</summary>
    public float RotationSpread, SpinSpread;

    /// <summary>A factor on gravity; with a negative one particles rise.</summary>
    public float Gravity;

    /// <summary>A constant acceleration in world space: wind, heat.</summary>
    public Vector3 Acceleration;

    /// <summary>How strongly the air slows it.</summary>
    public float Drag;

    /// <summary>The size over the life from 0 to 1, as a factor.</summary>
    public Curve? SizeOverLife;

    /// <summary>Evenly spaced colours over the lifetime, multiplied with the particle's own.</summary>
    public Color[] ColorsOverLife = [];

    /// <summary>
    /// For <see cref="ParticleFacing.Velocity"/>: it is stretched by the distance that it travels in this many seconds.
    /// </summary>
    public float Stretch;

    public ParticleSheet Sheet = new();

    private readonly List<Particle> particles = [];
    private float time, toEmit;
    private bool isEmitting;

    /// <summary>The live particles, oldest first. They may be modified in place; a negative lifetime kills one.</summary>
    public Span<Particle> Particles
    {
        get
        {
            isSettled = false;
            return CollectionsMarshal.AsSpan(particles);
        }
    }

    public int Count => particles.Count;

    private int Limit => Math.Min(MaxParticles, MostParticles);

    /// <summary>Whether this emitter or a descendant is emitting or still has live particles.</summary>
    public bool IsPlaying => PlaysAny(Owner);

    public bool IsStopped => !IsPlaying;

    /// <summary>Starts a new cycle, in descendant emitters too. Live particles continue.</summary>
    public void Play()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>())
            source.BeginCycle();
    }

    /// <summary>Stops automatic emission, in descendant emitters too. Live particles continue.</summary>
    public void Stop()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>(includeInactive: true))
            source.isEmitting = false;
    }

    /// <summary>Removes all particles, those of descendant emitters too.</summary>
    public void Clear()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>(includeInactive: true))
            source.particles.Clear();
    }

    public void Emit(int count) => Emit(default, count);

    /// <summary>Emits particles with the given start values.</summary>
    public void Emit(in ParticleOverrides start, int count)
    {
        isSettled = false;
        for (int i = 0; i < count && particles.Count < Limit; i++)
            particles.Add(Make(start));
    }

    /// <summary>Permanently scales this emitter's effect. Live particles are removed.</summary>
    public void Rescale(float factor)
    {
        StartSpeed *= factor;
        StartSize *= factor;
        Gravity *= factor;
        Acceleration *= factor;
        Shape.Rescale(factor);
        particles.Clear();
    }

    protected internal override void OnEnabled()
    {
        if (PlaysOnEnable)
            BeginCycle();
    }

    protected internal override void OnDisabled()
    {
        isEmitting = false;
        particles.Clear();
    }

    private static bool PlaysAny(SceneObject at)
    {
        for (int i = 0; i < at.Components.Count; i++)
        {
            if (at.Components[i] is ParticleEmitter { isEmitting: true } or ParticleEmitter { particles.Count: > 0 })
                return true;
        }
        for (int i = 0; i < at.Children.Count; i++)
        {
            if (PlaysAny(at.Children[i]))
                return true;
        }
        return false;
    }
}
