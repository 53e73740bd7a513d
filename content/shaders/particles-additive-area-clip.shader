// Glowing particles in a scrolling list: none shows outside the list's area.
name: Vellum/Particles Additive Area Clip
tag: Transparent
queue: 3000
blend: add
cull: none
depth: test

[pass]
uniform vec4 _Area = vec4(-1e9, -1e9, 1e9, 1e9);   // least x and y in the world, then the greatest

vec4 fragment()
{
    if (any(lessThan(place.xy, _Area.xy)) || any(greaterThan(place.xy, _Area.zw)))
        discard;
    return texture(_MainTex, uv) * colour * _Color;
}
