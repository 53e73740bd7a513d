// The map's land: one texture that repeats evenly over the world, tinted by the vertex colours, and the chosen tiles.
name: tarsk/Terrain/Ground
bends: yes

[pass]
uniform float _TileSize = 8.0;      // of the texture, in the world
uniform int _SELECT_ON;
uniform vec4 _SelectSetting;        // the chosen tiles: centre x and z, half of their width and depth

vec4 fragment()
{
    // A second, larger look at the same texture hides that it repeats.
    vec3 near = texture(_MainTex, place.xz / _TileSize).rgb, wide = texture(_MainTex, place.xz / _TileSize * 0.23).rgb;
    vec3 surface = near * (0.6 + 0.4 * wide / max(brightness(wide), 0.1)) * colour.rgb * _Color.rgb;
    vec3 seen = lit(surface);
    if (_SELECT_ON != 0)
    {
        vec2 inside = _SelectSetting.zw - abs(place.xz - _SelectSetting.xy);
        float rim = min(inside.x, inside.y);
        if (rim > 0.0)
            seen = mix(seen, vec3(1.0, 0.9, 0.55), rim < 0.12 ? 0.9 : 0.22);
    }
    return vec4(hazy(seen), 1.0);
}
