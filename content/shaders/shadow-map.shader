// Projects the shadow texture onto the ground. The texture has no depth: only ground may receive it.
name: ShadowMap
queue: 2400
blend: multiply
depth: test

[pass]
uniform mat4 ShadowMatrix;             // from world space to the light camera's clip space
uniform sampler2D _ShadowTex;
uniform float _Strength = 0.0218;      // of each of the 16 surrounding texels
uniform float _ShadowMapSize = 1024.0;

vec4 fragment()
{
    vec4 projected = ShadowMatrix * vec4(worldPos, 1.0);
    vec2 at = projected.xy / projected.w * 0.5 + 0.5;
    vec2 edge = min(at, 1.0 - at);
    if (min(edge.x, edge.y) <= 0.0)
        return vec4(1.0);
    float covered = 0.0;
    // Each bilinear sample averages four texels.
    for (int i = 0; i < 4; i++)
        covered += 4.0 * texture(_ShadowTex, at + (vec2(i & 1, i >> 1) * 2.0 - 1.0) / _ShadowMapSize).a;
    float near = 1.0 - clamp(distance(worldPos, _CameraPosition) / _FogLineMax, 0.0, 1.0);
    // Shade is blue: the sky still lights it.
    float dark = covered * _Strength * smoothstep(0.0, 0.3, near);
    return vec4(1.0 - dark * vec3(1.0, 0.95, 0.8), 1.0);
}
