// The ground of a battlefield. Its map holds in red and green the distance to bare earth and streets, in blue the ambient
// occlusion, and in alpha whether the sun reaches it.
name: Field Ground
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
uniform vec4 _Dirt;

// 1 inside an edge, 0 outside, soft over a pixel.
float inside(float away) { return clamp(0.5 - away / max(fwidth(away), 0.01), 0.0, 1.0); }

// Here and there a dot in a grid of so many cells a unit.
float specks(float cells, float rarity)
{
    vec2 grid = worldPos.xz * cells;
    vec3 random = texelAt(_GrainTex, floor(grid) * vec2(0.3719, 0.6237)).rgb;
    return step(rarity, random.r) * smoothstep(0.17, 0.1, length(fract(grid) - 0.5 - (random.gb - 0.5) * 1.2));
}

vec4 fragment()
{
    vec4 map = texture(_MainTex, clamp((worldPos.xz - _Area.xy) / _Area.zw, 0.001, 0.999));
    vec2 away = map.rg * 4.0 - 2.0;
    vec3 grain = texture(_GrainTex, worldPos.xz * 0.11).rgb;
    float dots = specks(2.3, 0.63);
    vec3 grass = color.rgb * (0.72 + 0.56 * grain.r);
    grass = mix(grass, mix(vec3(1.0, 0.95, 0.85), vec3(1.0, 0.82, 0.3), step(0.5, grain.b)), dots * step(0.52, grain.g) * 0.85);

    // Earth frays into the grass, and wheels have left ruts along its edges.
    float toEarth = away.r + (grain.g - 0.5) * 2.2;
    float ruts = smoothstep(0.24, 0.05, abs(away.r + 0.85)) * smoothstep(0.35, 0.6, grain.r);
    vec3 earth = _Dirt.rgb * (0.8 + 0.4 * grain.b) * (1.0 - 0.13 * ruts - 0.16 * dots);
    vec3 surface = mix(grass, _Dirt.rgb * 0.9, smoothstep(0.9, -0.2, toEarth) * 0.4);
    surface = mix(surface, earth, inside(toEarth));
    surface = mix(surface, vec3(0.74, 0.69, 0.6), inside(away.g - 0.25));
    surface = mix(surface, vec3(0.5, 0.49, 0.5) * (0.86 + 0.28 * grain.b), inside(away.g));

    float facing = dot(normalize(normal), -_SunDirection) * 0.5 + 0.5;
    vec3 light = _SkyLight * (0.35 + 0.65 * map.b) + _SunColor * facing * facing * (0.2 + 0.8 * map.a);
    return vec4(mix(_SceneFogColor, surface * light, clearness), 1.0);
}
