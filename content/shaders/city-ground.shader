// The ground of a city. Its map holds in red and green the distance to roads and yards, so that their edges are sharp from near
// and from far, in blue the ambient occlusion, and in alpha whether the sun reaches it.
name: City Ground
// After the models, so that what they cover is never shaded.
queue: 2100
mips: nearest

[vertex]
uniform vec4 _Area;                                       // what the map covers: lower left corner and size
out float clearness;
out float sunlit;

void vertex()
{
    clearness = clearnessAt(worldPos);
    sunlit = sunOn(normal);
    uv = (worldPos.xz - _Area.xy) / _Area.zw;
}

[pass]
in float clearness;
in float sunlit;
uniform sampler2D _GrainTex;

// Flowers in the grass, as far as they can be told apart.
vec3 flowered(vec3 grass)
{
    vec2 meadow = worldPos.xz * 2.3;
    vec3 chance = randomIn(meadow);
    vec2 off = fract(meadow) - 0.3 - 0.4 * chance.gb;
    float bloom = step(0.88, chance.r) * ramp(0.029, 0.01, dot(off, off)) * ramp(0.375, 0.125, fwidth(meadow.x));
    return mix(grass, chance.b < 0.5 ? vec3(1.0, 0.95, 0.85) : vec3(1.0, 0.82, 0.3), bloom * 0.9);
}

vec4 fragment()
{
    vec4 map = texture(_MainTex, clamp(uv, 0.001, 0.999));
    vec2 away = map.rg * 4.0 - 2.0;
    vec3 grain = texture(_GrainTex, worldPos.xz * 0.11).rgb;
    vec3 surface = flowered(color.rgb * (0.72 + 0.56 * grain.r));
    surface = mix(surface, vec3(0.80, 0.74, 0.62) * (0.84 + 0.32 * grain.g), inside(away.g));
    surface = mix(surface, vec3(0.93, 0.89, 0.80), inside(away.r - 0.28));
    surface = mix(surface, vec3(0.66, 0.63, 0.60) * (0.86 + 0.28 * grain.b), inside(away.r));
    vec3 light = _SkyLight * (0.35 + 0.65 * map.b) + _SunColor * (sunlit * (0.12 + 0.88 * map.a));
    return vec4(mix(_SceneFogColor, surface * light, clearness), 1.0);
}
