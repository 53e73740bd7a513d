/*
 * Builds the scene once in OnCreate; nothing here runs per frame. An opaque pillar stands among
 * three tinted panes, beside a quad with holes and a row of additive lights. Holes and Glow
 * compute the alpha of the two textures, which OnCreate hands to the materials.
 */
namespace Gallery.Demos;

/// <summary>Glass, leaves with holes and glowing lights: transparent objects are drawn back to front.</summary>
public sealed class Transparency : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 0.6f, 0), 9, turn: 25, down: 18).Background = new(0.16f, 0.2f, 0.3f);
        Show("ground", Primitives.Plane(), default, Paint("Lit", new(0.36f, 0.38f, 0.44f))).Owner.LocalScale = new(30, 1, 30);
        Show("pillar", Primitives.Cube(), new(-0.4f, 0.8f, 0.6f), Paint("Lit", new(0.9f, 0.76f, 0.5f))).Owner.LocalScale = new(0.4f, 1.6f, 0.4f);
        Color[] panes = [new(0.9f, 0.25f, 0.25f, 0.45f), new(0.25f, 0.8f, 0.4f, 0.45f), new(0.3f, 0.45f, 0.95f, 0.45f)];
        // The panes are 1.5 wide but step only 0.9 in x, so neighbours overlap by 0.6 and one is
        // seen through another.
        for (int i = 0; i < panes.Length; i++)
            Show("pane", Primitives.Cube(), new(i * 0.9f - 1.5f, 0.75f, i * 0.9f - 1.2f), Paint("Lit Transparent", panes[i])).Owner.LocalScale = new(1.5f, 1.5f, 0.06f);

        Material leaves = Paint("Lit Cutout", new(0.45f, 0.7f, 0.32f));
        leaves.MainTexture = Holes();
        Show("leaves", Primitives.Quad(), new(2, 0.9f, 0.4f), leaves).Owner.LocalScale = Vector3.One * 1.8f;

        Material glow = Paint("Particles/Additive", new(1, 0.75f, 0.35f, 0.9f));
        glow.MainTexture = Glow();
        for (int i = 0; i < 7; i++)
        {
            SceneObject light = Show("light", Primitives.Quad(), new(i * 0.8f - 2.4f, 1.7f + 0.25f * Maths.Sin(i * 2), -0.6f), glow).Owner;
            light.LocalScale = Vector3.One * 0.7f;
            // The same angle as the camera's turn, so that the flat quads face its way; change
            // both together.
            light.Euler = new(0, 25, 0);
        }
    }

    private static Texture Holes()
    {
        var texture = new Texture(64, 64) { Name = "leaves" };
        for (int i = 0; i < texture.Pixels.Length; i++)
        {
            // Four cells a side, 16 pixels each: pixel 8 gives 8 / 64 * 4 % 1 - 0.5 = 0, the
            // middle of a hole. Alpha passes 0 at distance 0.1875 and 1 at 0.3125.
            float x = i % 64 / 64f * 4 % 1 - 0.5f, y = i / 64 / 64f * 4 % 1 - 0.5f;
            // Half at the holes' edge, so that the shader can draw it smoothly.
            texture.Pixels[i] = Color.White.WithAlpha((MathF.Sqrt(x * x + y * y) - 0.25f) * 8 + 0.5f).ToBytes();
        }
        return texture;
    }

    private static Texture Glow()
    {
        var texture = new Texture(64, 64) { Name = "glow" };
        for (int i = 0; i < texture.Pixels.Length; i++)
        {
            // The centre lies between pixels 31 and 32. In the corners away reaches about 1.39,
            // where, without Max, a negative base with a fractional exponent would give NaN.
            float away = new Vector2(i % 64 - 31.5f, i / 64 - 31.5f).Length / 32;
            texture.Pixels[i] = Color.White.WithAlpha(MathF.Pow(Math.Max(0, 1 - away), 2.2f)).ToBytes();
        }
        return texture;
    }
}
