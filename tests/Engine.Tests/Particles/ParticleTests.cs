/*
 * Steps emitters and trails through frames of a thirtieth of a second and checks their counts,
 * bounds and the matrix rows that reach the device. The constructor gives each test a camera, a
 * transparent material and one emitter, which the test adjusts first. DrawnRows and DrawnMeshes
 * render a frame of their own, so particles are one frame older after them. Tests that count
 * particles exactly switch emission off and call Emit.
 */
namespace Engine.Tests;

/// <summary>Sources five units before a camera that looks forward.</summary>
public class ParticleTests : DrawingTest
{
    private readonly Material smoke;
    private readonly ParticleEmitter source;

    /// <summary>
    /// The material must exist before AddSource, which assigns it to the emitter.
    /// </summary>
    public ParticleTests()
    {
        AddCamera();
        smoke = Paint("smoke", Glass);
        source = AddSource("source");
    }

    [Fact]
    public void ItEmitsByRateAndInBurstsForItsCyclesAndEndsWithTheLastParticle()
    {
        (source.Rate, source.Duration, source.Loops, source.StartLifetime) = (30, 0.5f, false, 0.4f);
        source.Bursts = [new(0, 5), new(0.3f, 7)];
        Frames();
        // The burst of five at time 0 and one particle by rate.
        Assert.Equal((6, true), (source.Count, source.IsPlaying));
        Frames(9);
        // Ten frames are 0.33 s: both bursts have come and ten particles by rate, and none has yet
        // reached its lifetime of 0.4 s.
        Assert.Equal(5 + 7 + 10, source.Count);
        Frames(10);
        // At 0.67 s emission has been over since 0.5 s. What is left was born after about 0.27 s:
        // the burst of 7 and some 7 by rate.
        Assert.InRange(source.Count, 13, 16);
        Frames(10);
        Assert.Equal((0, true), (source.Count, source.IsStopped));

        source.Loops = true;
        source.Play();
        // Fifteen frames are exactly one duration of 0.5 s.
        Frames(15);
        source.Clear();
        Frames(2);
        // The second round has begun with its burst.
        Assert.InRange(source.Count, 5, 8);
    }

    [Fact]
    public void AnEffectOfSeveralEmittersStartsStopsAndLastsAsOne()
    {
        ParticleEmitter below = AddSource("below");
        below.Owner.Parent = source.Owner;
        (source.PlaysOnEnable, below.PlaysOnEnable, below.StartLifetime) = (false, false, 0.5f);
        // Switching the object off and on enables both emitters anew, which must not start them
        // while PlaysOnEnable is false.
        source.Owner.Active = false;
        source.Owner.Active = true;
        Frames(5);
        Assert.Equal((0, 0, true), (source.Count, below.Count, source.IsStopped));

        source.Play();
        Frames(10);
        Assert.True(source.Count > 0 && below.Count > 0);
        source.Stop();
        (int own, int others) = (source.Count, below.Count);
        Frames();
        // Stop ends emission only. The living particles stay, and the effect counts as playing
        // until the last of them is gone.
        Assert.Equal((own, others, true), (source.Count, below.Count, source.IsPlaying));
        Frames(40);
        Assert.True(source.IsStopped);

        source.Play();
        Frames(10);
        source.Clear();
        Assert.Equal(0, source.Count + below.Count);
        // An inactive child must neither start with the effect nor keep it from being stopped.
        below.Owner.Active = false;
        source.Play();
        source.Stop();
        Assert.True(source.IsStopped);
    }

    [Fact]
    public void CodeEmitsAndKillsParticlesOneByOne()
    {
        (source.Emits, source.StartSpeed, source.MaxParticles, source.Owner.Position) = (false, 0, 3, new(1, 0, 5));
        source.Emit(5);
        // MaxParticles cuts the five down to three.
        Assert.Equal(3, source.Count);
        Frames();

        // A negative lifetime removes the particle in the next step; writing to Particles changes
        // the emitter's own particles.
        source.Particles[0].Lifetime = -1;
        // Positions are relative to the emitter here, so the world point has to be converted.
        source.Particles[1].Position = source.Owner.ToLocalPoint(new(2, 1, 6));
        source.Particles[2].Color = new(1, 0, 0, 0.5f);
        // The shift towards the camera at the origin shortens X and Z in the same ratio, which is
        // why only their quotient, 2 to 6, is compared.
        Vector4[] rows = DrawnRows();

        Assert.Equal(2, source.Count);
        // Its position, without the half size by which it comes towards the camera.
        Assert.Equal(2 / 6f, rows[0].W / rows[2].W, 3);
        // Each particle takes ParticleRows rows, and the fourth of them holds its colour; this is
        // the second particle.
        Assert.Equal(new Vector4(1, 0, 0, 0.5f), rows[DrawList.ParticleRows + 3]);

        source.Clear();
        // Two frames at speed 3 make 0.2 units. The lifetime of 0.1 s is three frames, so after
        // four the particle is gone.
        source.Emit(new ParticleOverrides { Position = new(0, 3, 0), Velocity = new(0, 0, 3), Lifetime = 0.1f, Size = 4, Color = Color.Black }, 1);
        Frames(2);
        Particle particle = source.Particles[0];
        Assert.Equal((0.2f, new Vector3(4, 4, 4), Color.Black), (MathF.Round(particle.Position.Z, 4), particle.Size, particle.Color));
        Frames(2);
        Assert.Equal(0, source.Count);
    }

    /// <summary>
    /// With no speed and no radius the particle starts exactly at x = 3. In world space it stays
    /// there, otherwise it moves with its object to 13.
    /// </summary>
    [Theory]
    [InlineData(false, 13)]
    [InlineData(true, 3)]
    public void ParticlesMoveAlongOrStayInTheWorld(bool inWorld, float expected)
    {
        (source.WorldSpace, source.Emits, source.StartSpeed, source.Shape.Radius) = (inWorld, false, 0, 0);
        source.Owner.Position = new(3, 0, 50);
        source.Emit(1);
        source.Owner.Position = new(13, 0, 50);
        Assert.Equal(expected, source.WorldBounds.Center.X, 3);
    }

    /// <summary>
    /// The object's own scale is 2 and its parent's is 3, so the factor is 2 alone and 6 once
    /// ScalesWithParents is set.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALargerObjectMakesLargerParticlesThatFlyFartherAndItsParentsOnlyIfTheyCount(bool inWorld)
    {
        var tower = new SceneObject("tower") { Position = new(0, 0, 5), LocalScale = Vector3.One * 3 };
        source.Owner.SetParent(tower, keepWorldTransform: false);
        source.Owner.LocalPosition = default;
        source.Owner.LocalScale = Vector3.One * 2;
        (source.WorldSpace, source.Emits, source.Facing, source.StartSpeed, source.Shape.Radius) = (inWorld, false, ParticleFacing.Fixed, 1, 0);

        AssertSizeAndFlight(2);
        source.ScalesWithParents = true;
        AssertSizeAndFlight(6);

        // Rescale halves size and speed for new particles and drops the living ones.
        source.Rescale(0.5f);
        Assert.Equal((0, 0.5f, 0.5f), (source.Count, source.StartSize, source.StartSpeed));

        void AssertSizeAndFlight(float scale)
        {
            source.Clear();
            source.Emit(1);
            Frames(14);
            Assert.Equal(scale, DrawnRows()[0].X, 3);
            // This must follow DrawnRows: its frame is the fifteenth, so the particle has flown
            // half a second at the speed of its scale.
            Assert.Equal(scale / 2, (source.WorldBounds.Center - tower.Position).Length, 3);
        }
    }

    [Fact]
    public void SizeColourAndFrameFollowTheLifetime()
    {
        (source.Emits, source.StartLifetime, source.Facing, source.StartColor) = (false, 1, ParticleFacing.Fixed, new(1, 1, 1, 0.5f));
        source.SizeOverLife = Curve.Linear(new(0, 1), new(1, 3));
        source.ColorsOverLife = [Color.White, Color.Black, Color.White.WithAlpha(0)];
        (source.Sheet.Columns, source.Sheet.Rows) = (2, 2);
        source.Emit(1);
        Frames(7);

        Vector4[] rows = DrawnRows();
        // Seven frames and the one of DrawnRows. At 0.267 of its life the size is 1.53, the colour
        // is 0.47 on its way from white to black at half the life, and 0.267 * 4 = 1.07 selects
        // the second of four frames.
        float life = 8 / 30f;
        Assert.Equal(1 + 2 * life, rows[0].X, 3);
        Assert.Equal((MathF.Round(1 - 2 * life, 3), 0.5f), (MathF.Round(rows[3].Y, 3), rows[3].W));
        // The second frame is at the upper right.
        Assert.Equal(new Vector4(0.5f, 0.5f, 0.5f, 0.5f), rows[4]);
        // With the sheet switched off the particle shows the first frame, at the upper left.
        source.Sheet.Enabled = false;
        Assert.Equal(new Vector4(0, 0.5f, 0.5f, 0.5f), DrawnRows()[4]);
    }

    /// <summary>
    /// Emitters of three facings and a trail share a material and must end up in a single draw.
    /// </summary>
    [Fact]
    public void EmittersOfOneMaterialAreOneDrawAndASteadyFrameAllocatesNothing()
    {
        for (int i = 0; i < 5; i++)
            AddSource("more").Facing = (ParticleFacing)(i % 3);
        source.Owner.Add<Trail>().SharedMaterial = smoke;
        Frames(60);
        Assert.StartsWith("Glass Wall x", Assert.Single(DrawnMeshes()));

        // The hook that DrawnMeshes sets would allocate, so it is removed. The next 60 frames let
        // buffers reach their size before the count begins.
        Device.OnDraw = null;
        Frames(60);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(30);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void AnEmitterHasRoomForItsPeakFromTheStart()
    {
        (source.Rate, source.StartLifetime, source.LifetimeSpread, source.Duration) = (40, 2, 0.5f, 1);
        source.Bursts = [new(0.5f, 30)];
        // Out of view, so that the draw list doesn't grow.
        source.Owner.Position = new(0, 0, -100);
        source.Play();
        Frames(5);
        // Counting starts long before the peak, so growing storage would show. With 40 by rate and
        // a burst of 30 each second, living about two seconds, some 140 particles are alive later.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(300);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.InRange(source.Count, 100, 220);
    }

    [Fact]
    public void ATrailStaysBehindAMovingObjectAndFades()
    {
        // Without the emitter the trail is the only thing drawn.
        source.Owner.Destroy();
        SceneObject missile = new("missile") { Position = new(-3, 0, 8) };
        Trail trail = missile.Add<Trail>();
        (trail.SharedMaterial, trail.Lifetime) = (smoke, 0.5f);
        for (int i = 0; i < 30; i++)
        {
            missile.Position += new Vector3(0.2f, 0, 0);
            Frames();
        }
        // The missile went 6 units, from -3 to 3. A lifetime of 0.5 s keeps the last 15 places, so
        // the oldest lies 14 steps back, at 3 - 14 * 0.2 = 0.2.
        Assert.Equal((0.2f, 3), (MathF.Round(trail.WorldBounds.Min.X, 1), MathF.Round(trail.WorldBounds.Max.X, 1)));
        Assert.Equal(["Glass trail"], DrawnMeshes());

        // The rest of the trail must still fade: it is there after 8 more frames and gone after
        // 18, as its lifetime is 15.
        trail.Emits = false;
        Frames(8);
        Assert.Equal(["Glass trail"], DrawnMeshes());
        Frames(10);
        Assert.Empty(DrawnMeshes());
    }

    [Fact]
    public void ScriptsPlayAndChangeEmitters()
    {
        using var scripts = new ScriptState(static _ => null);
        // The plain table has to become a Color, and Shape.Kind must change the emitter's own
        // shape, not a copy.
        scripts.Run("""
            local source = Engine.SceneObject.Find('source'):Get(Engine.ParticleEmitter)
            source.StartColor = {r = 1, g = 0, b = 0, a = 1}
            source.Shape.Kind = Engine.ParticleShapeKind.Sphere
            source.Emits = false
            source:Emit(4)
            """);
        Assert.Equal((4, ParticleShapeKind.Sphere, new Color(1, 0, 0)), (source.Count, source.Shape.Kind, source.Particles[0].Color));
    }

    private ParticleEmitter AddSource(string name)
    {
        ParticleEmitter made = new SceneObject(name) { Position = new(0, 0, 5) }.Add<ParticleEmitter>();
        made.SharedMaterial = smoke;
        return made;
    }

    /// <summary>
    /// Runs one frame and returns a copy of its matrix rows. The hook stays set, so a test that
    /// measures allocations has to clear it.
    /// </summary>
    private Vector4[] DrawnRows()
    {
        Vector4[] rows = [];
        Device.OnDraw = frame => rows = frame.MatrixRows.ToArray();
        Frames();
        return rows;
    }
}
