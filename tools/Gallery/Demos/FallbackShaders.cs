/*
 * Shows a sphere whose shader can't compile beside a cube whose texture can't be read, to see what
 * is drawn in their place.
 */
namespace Gallery.Demos;

/// <summary>The fallbacks for a shader or a texture that has failed; the reason is logged once.</summary>
public sealed class FallbackShaders : Demo
{
    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(0, 0.5f, 0), 6, down: 15).Background = new(0.55f, 0.66f, 0.75f);
        // The fragment function returns a name that is declared nowhere, which makes compiling
        // fail.
        Shader broken = Shader.Read("""
            name: Broken
            [pass]
            vec4 fragment() { return colours; }
            """);
        Show("broken shader", Primitives.Sphere(), new(-1, 0.5f, 0), new Material(broken));
        Material torn = Paint("Lit", Color.White);
        // The data begins as a PNG does but breaks off within its first chunk, before any pixels.
        byte[] head = [0x89, .. "PNG\r\n\x1a\n"u8, 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 0, 64, 0, 0, 0, 64, 8, 6, 0, 0, 0];
        torn.MainTexture = new Texture(head) { Name = "torn" };
        Show("broken texture", Primitives.Cube(), new(1, 0.5f, 0), torn).Owner.Euler = new(0, 30, 0);
    }
}
