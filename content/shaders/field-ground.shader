// The ground of a battlefield. Its map holds in red and green the distance to bare earth and streets, in blue the ambient
// occlusion, and in alpha whether the sun reaches it.
name: Field Ground
// After the scenery, so that what it covers is never shaded, and before the figures, whose vertices take the longest.
queue: 1950
mips: nearest
flushes: yes
receives: ShadowMap

[vertex]
uniform vec4 _Area;                                       // what the map covers: lower left corner and size
out float clearness;
out float sunlit;
out vec3 shadow;

void vertex()
{
    clearness = clearnessAt(worldPos);
    sunlit = sunOn(normal);
    shadow = shadowCoordinates(worldPos);
    uv = (worldPos.xz - _Area.xy) / _Area.zw;
}

[pass]
in float clearness;
in float sunlit;
in vec3 shadow;
uniform sampler2D _GrainTex;
uniform vec4 _Dirt;

// Here and there a dot in a grid of so many cells a unit.
float specks(float cells, float rarity)
{
    vec2 grid = worldPos.xz * cells;
    vec3 random = randomIn(grid);
    vec2 off = fract(grid) - 0.3 - 0.4 * random.gb;
    return step(rarity, random.r) * ramp(0.029, 0.01, dot(off, off));
}

vec4 fragment()
{
    vec4 map = textureLod(_MainTex, clamp(uv, 0.001, 0.999), 0.0);
    vec2 away = map.rg * 4.0 - 2.0;
    vec3 grain = texture(_GrainTex, worldPos.xz * 0.11).rgb;
    float dots = specks(2.3, 0.83);
    vec3 grass = color.rgb * (0.72 + 0.56 * grain.r);
    grass = mix(grass, grain.b < 0.5 ? vec3(1.0, 0.95, 0.85) : vec3(1.0, 0.82, 0.3), dots * step(0.52, grain.g) * 0.85);

    // Earth frays into the grass, and wheels have left ruts along its edges.
    float toEarth = away.r + (grain.g - 0.5) * 2.2;
    float ruts = ramp(0.22, 0.07, abs(away.r + 0.85)) * ramp(0.38, 0.57, grain.r);
    vec3 earth = _Dirt.rgb * ((0.8 + 0.4 * grain.b) * (1.0 - 0.13 * ruts - 0.16 * dots));
    vec3 surface = mix(grass, _Dirt.rgb * 0.9, ramp(0.8, -0.1, toEarth) * 0.4);
    surface = mix(surface, earth, inside(toEarth));
    surface = mix(surface, vec3(0.74, 0.69, 0.6), inside(away.g - 0.25));
    surface = mix(surface, vec3(0.5, 0.49, 0.5) * (0.86 + 0.28 * grain.b), inside(away.g));

    vec3 light = _SkyLight * (0.35 + 0.65 * map.b) + _SunColor * (sunlit * (0.2 + 0.8 * map.a));
    if (_HasProjector)
        light *= shadowLight(shadow);
    return vec4(mix(_SceneFogColor, surface * light, clearness), 1.0);
}
