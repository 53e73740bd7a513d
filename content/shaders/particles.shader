name: Particles/Alpha
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes
mips: nearest

[vertex]
void vertex()
{
    color *= _Color;
    addSceneFog();
}

[pass]
vec4 fragment() { return textured(); }
