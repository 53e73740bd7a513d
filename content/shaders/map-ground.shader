// The map's land. One picture of the whole world tells in red how far the nearest shore is, in green how dry the land is, in
// blue whether it lies under trees (below a half) or scree (above), and in alpha how far a track is. Grain adds the detail.
// It is drawn before all that stands on it: flat shadows write no depth, and it would cover them.
name: tarsk/Terrain/Ground
queue: 1900
bends: yes

[pass]
uniform sampler2D _GrainTex;
uniform vec4 _TerrainWorldSettings = vec4(512.0, 11.0, 0.0, 0.0);   // a chunk's side, and how many make the world's
uniform float _TileSize = 16.0;
uniform int _SELECT_ON;
uniform vec4 _SelectSetting;                                        // the chosen tiles: centre x and z, half of their width and depth
uniform int _BORDER_ON;                                             // shows the grid of tiles

// 1 inside an edge, 0 outside, soft over a pixel.
float inside(float away) { return clamp(0.5 - away / max(fwidth(away), 0.001), 0.0, 1.0); }

// Whole numbers of repeats across and along keep the grain seamless where the world wraps, yet turn it against the tiles.
vec3 grain(vec2 at, float across, float along) { return texture(_GrainTex, mat2(across, along, -along, across) * at).rgb - 0.5; }

vec3 meadow(float dryness, vec3 wide, vec3 near)
{
    float dry = dryness + wide.r * 0.55 + near.g * 0.16;
    vec3 surface = mix(vec3(0.42, 0.62, 0.25), vec3(0.55, 0.69, 0.28), smoothstep(0.16, 0.36, dry));
    surface = mix(surface, vec3(0.68, 0.71, 0.33), smoothstep(0.50, 0.60, dry));
    surface = mix(surface, vec3(0.80, 0.73, 0.44), smoothstep(0.74, 0.82, dry));
    return surface * (1.0 + near.r * 0.26);
}

// Flowers stand in drifts, and fade where they could no longer be told apart.
vec3 flowered(vec3 surface, float drift)
{
    vec2 at = mod(place.xz, _TerrainWorldSettings.x) * 0.5;
    vec3 chance = fract(sin(floor(at) * mat3x2(12.99, 78.23, 39.35, 11.14, 73.16, 52.24)) * 437.585);
    float bloom = step(chance.x, drift) * smoothstep(0.17, 0.09, length(fract(at) - 0.2 - 0.6 * chance.yz));
    vec3 petal = mix(vec3(1.0, 0.96, 0.88), vec3(1.0, 0.82, 0.3), step(0.55, chance.y));
    return mix(surface, petal, bloom * clamp(1.4 - length(fwidth(place.xz)) * 1.2, 0.0, 0.9));
}

vec3 water(vec2 at, float depth)
{
    vec2 drift = vec2(_Time * 0.00011, _Time * 0.00007);
    vec3 one = grain(at + drift, 90.0, 31.0), other = grain(at - drift, 47.0, -101.0);
    float waves = one.r + other.g;
    vec3 seen = mix(vec3(0.42, 0.78, 0.76), vec3(0.15, 0.45, 0.63), smoothstep(0.0, 26.0, depth + waves * 5.0));
    seen += (1.0 - smoothstep(0.0, 0.04, abs(one.b + other.r))) * smoothstep(-0.1, 0.25, waves) * vec3(0.12, 0.16, 0.16);
    float surf = sin(depth * 2.2 + _Time * 0.9 + waves * 6.0) * 0.5 + 0.5;
    return mix(seen, vec3(0.96, 0.99, 1.0), smoothstep(3.2, 0.4, depth) * smoothstep(0.5, 0.85, surf + smoothstep(0.9, 0.0, depth)));
}

vec3 marked(vec3 seen, vec2 fromCorner)
{
    if (_BORDER_ON != 0)
    {
        vec2 away = abs(fract(fromCorner / _TileSize + 0.5) - 0.5) * _TileSize;
        seen *= 1.0 - 0.45 * inside(min(away.x, away.y) - 0.15);
    }
    if (_SELECT_ON != 0)
    {
        vec2 within = _SelectSetting.zw - abs(place.xz - _SelectSetting.xy);
        float rim = min(within.x, within.y);
        seen = mix(seen, vec3(1.0, 0.92, 0.6), inside(-rim) * mix(0.6, 0.2, smoothstep(0.0, 2.5, rim)));
    }
    return seen;
}

vec4 fragment()
{
    vec2 fromCorner = place.xz + _TerrainWorldSettings.x * 0.5;
    vec2 at = fromCorner / (_TerrainWorldSettings.x * _TerrainWorldSettings.y);
    vec4 map = texture(_MainTex, at);
    vec3 wide = grain(at, 17.0, 8.0), near = grain(at, 113.0, -47.0);
    vec3 surface = meadow(map.g, wide, near);

    // Swells that the flat ground doesn't have: slopes that face the sun are lighter.
    float slope = grain(at + _SunDirection.xz * 0.0016, 17.0, 8.0).b - wide.b;
    surface *= 1.0 + slope * 0.42;

    float woods = smoothstep(0.46, 0.14, map.b + near.b * 0.16), scree = smoothstep(0.58, 0.86, map.b + near.b * 0.3);
    surface = flowered(surface, (wide.g * 2.4 - 0.08) * (1.0 - woods) * step(map.g, 0.7));
    surface = mix(surface, surface * vec3(0.62, 0.74, 0.68), woods);
    surface = mix(surface, vec3(0.66, 0.63, 0.50) * (1.0 + near.g * 0.3), scree * 0.75);

    float shore = (map.r - 0.5) * 4.0 * _TileSize + near.b * 3.5 + wide.g * 6.0;
    float track = abs(map.a - 0.5) * 4.0 * _TileSize + near.b * 1.6;
    float open = smoothstep(0.12, 0.03, abs(map.b - 0.5)) * smoothstep(5.0, 14.0, shore);
    surface = mix(surface, vec3(0.80, 0.71, 0.50) * (1.0 + near.g * 0.2), smoothstep(2.0, 1.3, track) * open * 0.85);

    surface = mix(surface, surface * vec3(0.84, 0.95, 0.86), smoothstep(14.0, 4.0, shore));
    surface = mix(surface, vec3(0.86, 0.79, 0.58) * (1.0 + near.g * 0.14), inside(shore - 3.0 - wide.r * 6.0));
    vec3 seen = lit(surface * colour.rgb * _Color.rgb);
    float wet = inside(shore);
    // The margin keeps the pixels along the shore in step with their neighbours, from which textures learn their scale.
    if (shore < 3.0)
        seen = mix(seen, water(at, -shore), wet);
    return vec4(hazy(marked(seen, fromCorner)), 1.0);
}
