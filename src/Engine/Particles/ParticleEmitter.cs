using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Smoke, fire, sparks, marks on the ground: many small pictures that appear around its object, fly and fade. It makes them
/// by itself, or code emits and moves them one by one. All sources with the same material that are drawn after one another
/// cost one draw. This file holds what it is told, the other what it does.
/// </summary>
public sealed partial class ParticleEmitter : Renderer
{
    /// <summary>Seconds for which it emits, or of one round if it loops.</summary>
    public float Duration = 5;

    public bool Loops = true;

    /// <summary>Begins whenever it is switched on.</summary>
    public bool PlaysOnEnable = true;

    /// <summary>Whether it makes particles by itself.</summary>
    public bool Emits = true;

    /// <summary>Particles in a second.</summary>
    public float Rate = 10;

    /// <summary>Seconds after a round's beginning, and how many particles come at once then.</summary>
    public Vector2[] Bursts = [];

    /// <summary>How rate, speed and size change over a round, as factors: from 0, its beginning, to 1, its end.</summary>
    public Curve? RateOverCycle, SpeedOverCycle, SizeOverCycle;

    /// <summary>More than so many there are never.</summary>
    public int MaxParticles = 1000;

    /// <summary>Particles stay where they are when the object moves, instead of moving along.</summary>
    public bool WorldSpace;

    /// <summary>
    /// It grows with all that it stands in, as on a screen, where lengths are the screen's. Otherwise only its own object's
    /// scale counts: smoke over a tall tower isn't taller.
    /// </summary>
    public bool ScalesWithParents;

    public ParticleShape Shape = new();
    public ParticleFacing Facing;

    /// <summary>What each particle is; none is a square.</summary>
    public Mesh? Mesh;

    public float StartLifetime = 1;
    public float StartSpeed = 1;
    public float StartSize = 1;
    public Color StartColor = Color.White;
    public Vector3 StartRotation;

    /// <summary>Degrees in a second.</summary>
    public float StartSpin;

    /// <summary>How much lifetime, speed and size differ by chance: 0.2 is up to a fifth more or less.</summary>
    public float LifetimeSpread, SpeedSpread, SizeSpread;

    /// <summary>Degrees by which the turn about its own z, and the spin, differ by chance to either side.</summary>
    public float RotationSpread, SpinSpread;

    /// <summary>1 falls as things do; below 0 it rises.</summary>
    public float Gravity;

    /// <summary>Wind and heat: by how much the velocity changes in a second, in the world.</summary>
    public Vector3 Acceleration;

    /// <summary>How strongly the air slows it.</summary>
    public float Drag;

    /// <summary>The size over the life from 0 to 1, as a factor.</summary>
    public Curve? SizeOverLife;

    /// <summary>Colours at even distances over the life, which the particle's own one is multiplied by.</summary>
    public Color[] ColorsOverLife = [];

    /// <summary>For <see cref="ParticleFacing.Velocity"/>: it is as much longer as it flies in so many seconds.</summary>
    public float Stretch;

    public ParticleSheet Sheet = new();

    private readonly List<Particle> particles = [];
    private float time, toEmit;
    private bool isEmitting;

    /// <summary>Those that fly now, oldest first. They may be changed where they are; a lifetime below 0 ends one.</summary>
    public Span<Particle> Particles
    {
        get
        {
            isSettled = false;
            return CollectionsMarshal.AsSpan(particles);
        }
    }

    public int Count => particles.Count;

    /// <summary>Whether this source or one below it emits, or some that they have emitted still fly.</summary>
    public bool IsPlaying => PlaysAny(Owner);

    public bool IsStopped => !IsPlaying;

    /// <summary>Begins a new round, with all sources below it. What flies already flies on.</summary>
    public void Play()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>())
            source.BeginRound();
    }

    /// <summary>Emits no more by itself, nor do the sources below it. What flies already flies on.</summary>
    public void Stop()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>(includeInactive: true))
            source.isEmitting = false;
    }

    /// <summary>Takes all particles away, also those of the sources below it.</summary>
    public void Clear()
    {
        foreach (ParticleEmitter source in Owner.GetAll<ParticleEmitter>(includeInactive: true))
            source.particles.Clear();
    }

    public void Emit(int count) => Emit(default, count);

    /// <summary>Adds particles that begin as the caller says.</summary>
    public void Emit(in ParticleOverrides start, int count)
    {
        isSettled = false;
        for (int i = 0; i < count && particles.Count < MaxParticles; i++)
            particles.Add(Make(start));
    }

    /// <summary>Makes this source's effect larger or smaller for good. What flies is taken away.</summary>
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
            BeginRound();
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
