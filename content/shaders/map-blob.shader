// A soft dark spot under an object on the map, for the quality that draws no shadows. uv runs from -1 to 1.
name: tarsk/Terrain/Blob
tag: Transparent
queue: 2800
blend: alpha
depth: test
bends: yes

[pass]
vec4 fragment()
{
    return vec4(0.0, 0.0, 0.0, _Deepness * (1.0 - smoothstep(0.4, 1.0, length(uv))));
}
