// The map's land. One texture of the whole world holds in red the distance to the shore, in green how dry the land is, in
// blue whether it lies under trees (below a half) or scree (above), and in alpha the distance to a track. Grain adds the detail.
// It is drawn before all that stands on it: flat shadows write no depth, and it would cover them.
name: tarsk/Terrain/Ground
queue: 1900
bends: yes
mips: nearest
flushes: yes

[vertex]
void vertex()
{
    float fog = mapFogAt(worldPos);
    color = vec4(color.rgb * _Color.rgb * lightOn(normal), 1.0 - fog);
    haze = _FogColor * fog;
}

[pass]
uniform sampler2D _GrainTex;
uniform vec4 _TerrainWorldSettings = vec4(512.0, 11.0, 0.0, 0.0);   // a chunk's side, and how many make the world's
uniform float _TileSize = 16.0;
uniform int _SELECT_ON;
uniform vec4 _SelectSetting;                                        // the chosen tiles: centre x and z, half of their width and depth
uniform int _BORDER_ON;                                             // shows the grid of tiles

// One texel covers many pixels. The GPU's bilinear filter has too little precision for that: shores would be stepped.
vec4 mapAt(vec2 at)
{
    ivec2 size = textureSize(_MainTex, 0);
    vec2 texel = fract(at) * vec2(size) - 0.5, weight = fract(texel);
    ivec2 low = ivec2(floor(texel)), high = low + 1;
    low += size * ivec2(lessThan(low, ivec2(0)));
    high -= size * ivec2(equal(high, size));
    return mix(
        mix(texelFetch(_MainTex, low, 0), texelFetch(_MainTex, ivec2(high.x, low.y), 0), weight.x),
        mix(texelFetch(_MainTex, ivec2(low.x, high.y), 0), texelFetch(_MainTex, high, 0), weight.x), weight.y);
}

// Whole numbers of repeats across and along keep the grain seamless where the world wraps, yet rotate it against the tiles.
vec2 turned(vec2 at, float across, float along) { return mat2(across, along, -along, across) * at; }

// Only the finest grain is ever smaller than pixels. The others save the choice of a mip level, which is slow in software.
vec3 fineGrain(vec2 at) { return texture(_GrainTex, at).rgb - 0.5; }
vec3 grain(vec2 at) { return textureLod(_GrainTex, at, 0.0).rgb - 0.5; }

// Grass lies in patches with an edge, from lush to bare.
vec3 meadow(float dry)
{
    float steps = clamp((dry - 0.115) / 0.14, 0.0, 5.0), kind = floor(steps) + ramp(0.85, 1.0, fract(steps));
    return vec3(0.45, 0.61, 0.26) + kind * (vec3(0.061, 0.044, 0.001) + kind * vec3(0.0019, -0.0046, 0.008));
}

// Tufts of grass and drifts of flowers, one to a cell at most. They fade where they could no longer be told apart.
vec3 planted(vec3 surface, float tufts, float flowers)
{
    vec2 at = mod(worldPos.xz, _TerrainWorldSettings.x) * 0.375;
    vec3 chance = randomIn(at);
    vec2 off = fract(at) - 0.35 - 0.3 * chance.yz;
    float soft = length(fwidth(worldPos.xz)) * 0.16, sharp = 0.5 / soft, clear = clamp(1.5 - soft * 9.0, 0.0, 1.0);
    // Three blades that fan out from a root, upright for the map's camera.
    vec2 tuft = vec2(abs(off.x - off.y), off.x + off.y + 0.35) * 0.707;
    float blade = min(tuft.x + tuft.y * 0.1, abs(tuft.x - tuft.y * 0.5) + tuft.y * 0.14) - 0.055;
    surface *= 1.0 - vec3(0.24, 0.17, 0.2) * step(1.0 - tufts, chance.x) * clamp(0.5 - max(blade, -tuft.y) * sharp, 0.0, 1.0) * clear;
    vec3 petal = chance.y < 0.55 ? vec3(1.0, 0.96, 0.88) : vec3(1.0, 0.82, 0.3);
    return mix(surface, petal, step(chance.x, flowers) * clamp(0.5 - (length(off) - 0.085) * sharp, 0.0, 1.0) * clear * 0.9);
}

vec3 water(vec3 one, vec3 other, float depth)
{
    float waves = one.r + other.g;
    vec3 result = mix(vec3(0.42, 0.78, 0.76), vec3(0.15, 0.45, 0.63), ramp(0.0, 26.0, depth + waves * 5.0));
    result += (1.0 - ramp(0.0, 0.04, abs(one.b + other.r))) * ramp(-0.1, 0.25, waves) * vec3(0.12, 0.16, 0.16);
    float surf = abs(fract(depth * 0.35 + _Time * 0.143 + waves * 0.95) * 2.0 - 1.0);
    return mix(result, vec3(0.96, 0.99, 1.0), ramp(3.2, 0.4, depth) * ramp(0.5, 0.85, surf + ramp(0.9, 0.0, depth)));
}

vec3 marked(vec3 result, vec2 fromCorner)
{
    if (_BORDER_ON != 0)
    {
        vec2 away = abs(fract(fromCorner / _TileSize + 0.5) - 0.5) * _TileSize;
        result *= 1.0 - 0.45 * inside(min(away.x, away.y) - 0.15);
    }
    if (_SELECT_ON != 0)
    {
        vec2 within = _SelectSetting.zw - abs(worldPos.xz - _SelectSetting.xy);
        float rim = min(within.x, within.y);
        result = mix(result, vec3(1.0, 0.92, 0.6), inside(-rim) * mix(0.6, 0.2, ramp(0.0, 2.5, rim)));
    }
    return result;
}

vec4 fragment()
{
    vec2 fromCorner = worldPos.xz + _TerrainWorldSettings.x * 0.5;
    vec2 at = fromCorner / (_TerrainWorldSettings.x * _TerrainWorldSettings.y);
    vec4 map = mapAt(at);
    vec3 wide = grain(turned(at, 17.0, 8.0)), near = grain(turned(at, 73.0, -31.0));
    float shore = (map.r - 0.5) * 4.0 * _TileSize + near.b * 1.2 + wide.g * 4.0;

    // Without a GPU every branch is paid for, so land and water share a sample. Foam hides where they change over.
    vec2 drift = vec2(_Time * 0.00016, _Time * 0.0001);
    vec3 fine = fineGrain(shore < -0.2 ? turned(at + drift, 90.0, 31.0) : turned(at, 283.0, 167.0));
    float dry = map.g + wide.r * 0.5 + near.g * 0.11;
    vec3 surface = meadow(dry) * (1.0 + wide.b * 0.24 + near.r * 0.1 + fine.r * 0.13);

    float woods = ramp(0.46, 0.14, map.b + near.b * 0.16), scree = ramp(0.66, 0.72, map.b + near.b * 0.3);
    surface = planted(surface, 0.14 + near.b * 1.3, (wide.g * 3.0 - 0.1) * (1.0 - woods) * step(dry, 0.66));
    surface = mix(surface, surface * vec3(0.66, 0.76, 0.72), woods);
    surface = mix(surface, vec3(0.74, 0.66, 0.49) * (1.0 + fine.g * 0.3), scree * 0.85);

    float track = abs(map.a - 0.5) * 4.0 * _TileSize + fine.b * 0.3;
    float open = ramp(0.12, 0.03, abs(map.b - 0.5)) * ramp(3.0, 12.0, shore);
    float verge = 1.75 * open - 0.3 + near.r * 0.8;
    surface *= 1.0 - 0.07 * inside(track - verge - 0.5) * open;
    vec3 earth = vec3(0.78, 0.69, 0.49) * (1.0 + fine.g * 0.2 - 0.07 * ramp(0.4, 0.0, abs(track - 0.75)));
    surface = mix(surface, earth, inside(track - verge) * open);

    surface = mix(surface, surface * vec3(0.84, 0.94, 0.86), ramp(12.0, 3.0, shore));
    vec3 sand = vec3(0.84, 0.77, 0.57) * (0.88 + 0.12 * ramp(0.2, 1.2, shore) + fine.g * 0.14);
    surface = mix(surface, sand, inside(shore - 2.6 - wide.r * 6.0));
    vec3 result = mix(surface * color.rgb, water(fine, near, -shore), inside(shore));
    return vec4(marked(result, fromCorner) * color.a + haze, 1.0);
}
