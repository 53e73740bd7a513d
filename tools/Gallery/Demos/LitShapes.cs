/*
 * Sets up a still scene once, with a sphere, a turned box and a tower on a ground that receives
 * their shadows.
 */
namespace Gallery.Demos;

/// <summary>Opaque shapes under sun and sky.</summary>
public sealed class LitShapes : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 0.4f, 0), 9);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.45f, 0.56f, 0.33f)), layer: 1).Owner.LocalScale = new(12, 1, 12);
        Show("sphere", Primitives.Sphere(24), new(-1.5f, 0.5f, 0), Paint("Lit", new(0.82f, 0.33f, 0.24f)));
        Show("box", Primitives.Cube(), new(0, 0.5f, 0.5f), Paint("Lit", new(0.9f, 0.75f, 0.42f))).Owner.Euler = new(0, 30, 0);
        Shadows.Add(casters: 0, ground: 1, reach: 5);
        // Its centre lies at half its height of 1.8, so it stands on the ground.
        Show("tower", Primitives.Cube(), new(1.6f, 0.9f, 0), Paint("Lit", new(0.36f, 0.5f, 0.72f))).Owner.LocalScale = new(0.6f, 1.8f, 0.6f);
    }
}
