name: tarsk/Terrain/Transparent no Shadow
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
