// Glowing particles in a scrolling list: none shows outside the list's area.
name: Vellum/Particles Additive Area Clip
tag: Transparent
queue: 3000
blend: add
cull: none
depth: test

[pass]
uniform vec4 _Area = vec4(-1e9, -1e9, 1e9, 1e9);   // minimum x and y in the world, then the maximum

vec4 fragment()
{
    if (any(lessThan(worldPos.xy, _Area.xy)) || any(greaterThan(worldPos.xy, _Area.zw)))
        discard;
    return texture(_MainTex, uv) * color * _Color;
}
