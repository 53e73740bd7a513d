/*
 * Builds shader passes from GLSL text held in the code, a new ShaderPass for each call. Blit needs
 * no vertex buffer: drawn with three vertices, it derives uv (0,0), (2,0) and (0,2) from
 * gl_VertexID, which puts the corners at (-1,-1), (3,-1) and (-1,3), one triangle that covers the
 * whole target. Resolve shares that vertex code and averages samples 0 to 3 of the pixel at the
 * same position, so it expects four samples and a source aligned with its target. Fallback places
 * each instance by three matrix rows, found through _Instances, and paints it magenta.
 */
namespace Engine.Desktop;

/// <summary>The shader passes that rendering needs even if no content shader can be loaded.</summary>
internal static class BuiltInPasses
{
    /// <summary>
    /// The passes here share this owner. The log message for a pass that can't be linked reads
    /// Shader.Name and Shader.Id, so a pass without an owner would throw there instead of being
    /// reported.
    /// </summary>
    private static readonly Shader owner = new() { Name = "built in" };

    /// <summary>Copies a texture to a render target.</summary>
    public static ShaderPass Blit() => new()
    {
        Shader = owner,
        VertexCode = """
            out vec2 uv;
            void main()
            {
                uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
                gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
            }
            """,
        FragmentCode = """
            uniform sampler2D _MainTex;
            in vec2 uv;
            out vec4 pixel;
            void main() { pixel = texture(_MainTex, uv); }
            """,
    };

    /// <summary>Averages a multisampled target's samples, into a target of any format.</summary>
    public static ShaderPass Resolve() => new()
    {
        Shader = owner,
        Resolves = true,
        VertexCode = Blit().VertexCode,
        FragmentCode = """
            uniform sampler2DMS _MainSamples;
            out vec4 pixel;
            void main()
            {
                ivec2 at = ivec2(gl_FragCoord.xy);
                pixel = 0.25 * (
                    texelFetch(_MainSamples, at, 0) + texelFetch(_MainSamples, at, 1) +
                    texelFetch(_MainSamples, at, 2) + texelFetch(_MainSamples, at, 3));
            }
            """,
    };

    /// <summary>An unmistakable error colour, used where a shader has failed.</summary>
    public static ShaderPass Fallback() => new()
    {
        Shader = owner,
        VertexCode = """
            layout(location = 0) in vec3 position;
            uniform samplerBuffer _Matrices;
            uniform isamplerBuffer _Instances;
            uniform int _FirstInstance;
            uniform mat4 _WorldToClip;
            void main()
            {
                int at = texelFetch(_Instances, _FirstInstance + gl_InstanceID).r;
                vec4 p = vec4(position, 1.0);
                vec3 world = vec3(
                    dot(texelFetch(_Matrices, at), p), dot(texelFetch(_Matrices, at + 1), p), dot(texelFetch(_Matrices, at + 2), p));
                gl_Position = _WorldToClip * vec4(world, 1.0);
            }
            """,
        FragmentCode = """
            out vec4 pixel;
            void main() { pixel = vec4(1.0, 0.0, 1.0, 1.0); }
            """,
    };
}
