// Water whose vertex alpha is its depth: clear at the shore, with foam that comes and goes.
name: Sea
// After the ground, which hides most of it.
queue: 2110
mips: nearest

[vertex]
out float clearness;

void vertex() { clearness = clearnessAt(worldPos); }

[pass]
in float clearness;
uniform sampler2D _GrainTex;
uniform vec4 _Shallow = vec4(0.42, 0.78, 0.76, 1.0);
uniform vec4 _Deep = vec4(0.13, 0.42, 0.60, 1.0);

vec4 fragment()
{
    float depth = color.a;
    vec2 drift = vec2(_Time * 0.012, _Time * 0.017);
    float waves = texture(_GrainTex, worldPos.xz * 0.045 + drift).r + texture(_GrainTex, worldPos.zx * 0.071 - drift).g - 1.0;
    vec3 result = mix(_Shallow.rgb, _Deep.rgb, smoothstep(0.0, 0.75, depth + waves * 0.12));
    // Thin lines of light run over the waves, here and there.
    float net = texture(_GrainTex, worldPos.xz * 0.083 + drift * 1.7).b + texture(_GrainTex, worldPos.zx * 0.061 - drift * 1.3).r - 1.0;
    result += (1.0 - smoothstep(0.0, 0.045, abs(net))) * smoothstep(-0.1, 0.25, waves) * vec3(0.13, 0.17, 0.17);
    float surf = sin(depth * 42.0 + _Time * 0.9 + waves * 5.0) * 0.5 + 0.5;
    float shallows = 1.0 - smoothstep(0.02, 0.16, depth), shore = 1.0 - smoothstep(0.0, 0.06, depth);
    result = mix(result, vec3(0.96, 0.99, 1.0), shallows * smoothstep(0.45, 0.85, surf + 0.35 * shore));
    return vec4(mix(_SceneFogColor, result, clearness), 1.0);
}
