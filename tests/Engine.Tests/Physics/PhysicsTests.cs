/*
 * Queries colliders with rays and moving boxes and compares the hits with distances worked out by
 * hand; null stands for no hit. Queries go straight to Game.Physics with no frame in between, so
 * objects that were just added, moved, disabled or destroyed must count at once. A shape that
 * contains the start of a query isn't hit by it.
 */
namespace Engine.Tests;

public class PhysicsTests : GameTest
{
    [Theory]
    // Straight ahead, beside it, through its rotated corner, backwards, from inside, too short.
    [InlineData(0, 0, 0, 0, 0, 1, 100, 9f)]
    [InlineData(0, 1.1f, 0, 0, 0, 1, 100, null)]
    [InlineData(0, 0, 20, 0, 0, -1, 100, 9f)]
    [InlineData(0, 0, 0, 0, 0, -1, 100, null)]
    [InlineData(0, 0, 10, 0, 0, 1, 100, null)]
    [InlineData(0, 0, 0, 0, 0, 1, 8.9f, null)]
    public void ARayEntersABoxThatIsMovedRotatedAndScaled(float x, float y, float z, float toX, float toY, float toZ, float length, float? distance)
    {
        // The parent doubles the box to 2 by 2 by 10, and the turn lays its long side along the
        // world's X axis. Along Z it reaches from 9 to 11 and upwards to 1, so a ray at height 1.1
        // misses and one of length 8.9 ends too early.
        var parent = new SceneObject("parent") { LocalScale = new(2, 2, 2), Position = new(0, 0, 10) };
        var sceneObject = new SceneObject("box") { LocalEuler = new(0, 90, 0) };
        sceneObject.SetParent(parent, keepWorldTransform: false);
        // Rotated by 90 degrees, its x side is what the ray hits.
        sceneObject.Add<BoxCollider>().Size = new(1, 1, 5);

        RayHit? hit = Game.Physics.Raycast(new(new(x, y, z), new(toX, toY, toZ)), length);

        Assert.Equal(distance, hit?.Distance);
    }

    /// <summary>
    /// The height of 4 includes the round ends, whose centres lie at 1 and -1. At height 1.6 the
    /// surface is sqrt(1 - 0.6²) = 0.8 from the axis, so a ray from -5 travels 4.2. From above at x
    /// = 0.9 the surface is at 1 + 0.436, which leaves 3.564.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -5, 0, 0, 1, 4f)]
    // Above the straight part the end is round.
    [InlineData(0, 1.6f, -5, 0, 0, 1, 4.2f)]
    [InlineData(0, 2.1f, -5, 0, 0, 1, null)]
    [InlineData(0.9f, 5, 0, 0, -1, 0, 3.564f)]
    [InlineData(0, -5, 0, 0, 1, 0, 3f)]
    [InlineData(0, 0, 0, 0, 1, 0, null)]
    public void ARayEntersACapsule(float x, float y, float z, float toX, float toY, float toZ, float? distance)
    {
        CapsuleCollider capsule = new SceneObject("post").Add<CapsuleCollider>();
        capsule.Radius = 1;
        capsule.Height = 4;

        RayHit? hit = Game.Physics.Raycast(new(new(x, y, z), new(toX, toY, toZ)));

        Assert.Equal(distance is null, hit is null);
        Assert.Equal(distance ?? 0, hit?.Distance ?? 0, 0.001f);
    }

    [Fact]
    public void TheNearestActiveColliderOfTheLayersIsHit()
    {
        SceneObject near = Box("near", 5, layer: 1), far = Box("far", 9, layer: 2);
        // These two are nearer than the others, so a ray that still met a destroyed or disabled
        // collider would return them.
        Box("gone", 2, layer: 1).Destroy();
        Box("off", 3, layer: 1).Get<BoxCollider>()!.Enabled = false;
        var ray = new Ray(default, Vector3.Forward);

        Assert.Equal(near, Game.Physics.Raycast(ray)?.Object);
        // Layers are a mask with one bit for each layer number.
        Assert.Equal(far, Game.Physics.Raycast(ray, layers: 1 << 2)?.Object);
        Assert.Null(Game.Physics.Raycast(ray, layers: 1 << 3));
        Assert.Equal([near, far], Game.Physics.RaycastAll(ray).Select(hit => hit.Object));
        // The unit box at 5 begins at 4.5.
        Assert.Equal(new Vector3(0, 0, 4.5f), Game.Physics.Raycast(ray)!.Value.Point);
        near.Active = false;
        Assert.Equal(far, Game.Physics.Raycast(ray)?.Object);
    }

    [Fact]
    public void ARayDownwardsFindsTheGround()
    {
        var ground = new Mesh();
        ground.Positions.AddRange([new(0, 0, 0), new(0, 0, 10), new(10, 4, 0)]);
        ground.Indices.AddRange([0, 1, 2]);
        ground.ComputeBounds();
        var sceneObject = new SceneObject("ground") { Position = new(0, 1, 0) };
        sceneObject.Add<MeshRenderer>().Mesh = ground;
        // The collider gets no mesh of its own and works with that of the renderer.
        sceneObject.Add<MeshCollider>();

        // The triangle rises by 0.4 for each unit of X, so at x = 5 it is 2 high, and its object
        // adds 1. The point (6, 6) lies beyond the slanted edge, where X + Z = 10.
        Assert.Equal(3, Game.Physics.Raycast(new(new(5, 20, 2), -Vector3.Up))!.Value.Point.Y, 0.001f);
        Assert.Null(Game.Physics.Raycast(new(new(6, 20, 6), -Vector3.Up)));
    }

    /// <summary>
    /// The box ahead reaches from -1 to 1 in X and begins at z = 4; the mover extends 1 to each
    /// side, so it stops after 3. At x = 2.2 its side is at 1.2 and misses. Turned by 45 degrees
    /// its corner reaches 1.414 and comes in at 0.786; the edges touch at 4 - (1.414 - 1.2) =
    /// 3.786.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 3f)]
    // It passes beside the box, unless it is rotated and its corner reaches out.
    [InlineData(2.2f, 10, null)]
    [InlineData(2.2f, 10, 3.786f, 45)]
    [InlineData(0, 2, null)]
    public void AMovingBoxStopsAtTheFirstCollider(float x, float length, float? distance, float turn = 0)
    {
        Box("ahead", 5, layer: 0).LocalScale = new(2, 2, 2);
        // The mover's own collider, in which it starts.
        new SceneObject("own") { Position = new(x, 0, 0) }.Add<BoxCollider>();

        RayHit? hit = Game.Physics.CastBox(new(x, 0, 0), Vector3.One, Quaternion.FromEuler(new(0, turn, 0)), Vector3.Forward, length);

        Assert.Equal(distance is null, hit is null);
        Assert.Equal(distance ?? 0, hit?.Distance ?? 0, 0.001f);
    }

    /// <summary>
    /// Makes a unit box on the Z axis whose near side lies half a unit before z.
    /// </summary>
    private static SceneObject Box(string name, float z, int layer)
    {
        var box = new SceneObject(name) { Position = new(0, 0, z), Layer = layer };
        box.Add<BoxCollider>();
        return box;
    }
}
