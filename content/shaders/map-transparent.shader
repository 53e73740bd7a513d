// Leaves, flags and glass on the map.
name: tarsk/Terrain/Transparent
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
void vertex()
{
    hidden = color.a <= 0.0;
    shadeMapObject();
}

[pass]
vec4 fragment() { return textured(); }

[vertex]
void vertex()
{
    hidden = color.a <= 0.0;
    worldPos = shadowOf(worldPos);
}

[pass]
blend: multiply
depth: test
once: yes
vec4 fragment()
{
    return vec4(vec3(1.0 - _Deepness), 1.0);
}
