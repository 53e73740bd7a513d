// The ground of a city. Its map holds in red and green the distance to roads and yards, so that their edges are sharp from near
// and from far, in blue the ambient occlusion, and in alpha whether the sun reaches it.
name: City Ground
// After the models, so that what they cover is never shaded.
queue: 2100
mips: nearest

[vertex]
out float clearness;

void vertex() { clearness = clearnessAt(worldPos); }

[pass]
in float clearness;
uniform sampler2D _GrainTex;
uniform vec4 _Area;                                       // what the map covers: lower left corner and size

// 1 inside an edge, 0 outside, soft over a pixel.
float inside(float away) { return clamp(0.5 - away / max(fwidth(away), 0.01), 0.0, 1.0); }

vec4 fragment()
{
    vec4 map = texture(_MainTex, clamp((worldPos.xz - _Area.xy) / _Area.zw, 0.001, 0.999));
    vec2 away = map.rg * 4.0 - 2.0;
    vec3 grain = texture(_GrainTex, worldPos.xz * 0.11).rgb;
    vec3 surface = color.rgb * (0.72 + 0.56 * grain.r);
    // Flowers in the grass, as far as they can be told apart.
    vec2 meadow = worldPos.xz * 2.3, tuft = floor(meadow);
    vec4 chance = texelAt(_GrainTex, tuft * vec2(0.3719, 0.6237));
    float bloom = step(0.60, chance.r) * step(0.5, chance.g) * smoothstep(0.17, 0.1, length(fract(meadow) - 0.3 - 0.4 * chance.gb)) * clamp(1.5 - fwidth(meadow.x) * 4.0, 0.0, 1.0);
    surface = mix(surface, mix(vec3(1.0, 0.95, 0.85), vec3(1.0, 0.82, 0.3), step(0.5, chance.b)), bloom * 0.9);
    surface = mix(surface, vec3(0.80, 0.74, 0.62) * (0.84 + 0.32 * grain.g), inside(away.g));
    surface = mix(surface, vec3(0.93, 0.89, 0.80), inside(away.r - 0.28));
    surface = mix(surface, vec3(0.66, 0.63, 0.60) * (0.86 + 0.28 * grain.b), inside(away.r));
    vec3 n = normalize(normal);
    float facing = dot(n, -_SunDirection) * 0.5 + 0.5;
    vec3 light = _SkyLight * (0.35 + 0.65 * map.b) + _SunColor * facing * facing * (0.12 + 0.88 * map.a);
    return vec4(mix(_SceneFogColor, surface * light, clearness), 1.0);
}
