name: Particles/Additive
tag: Transparent
queue: 3000
blend: add
cull: none
depth: test
bends: yes
mips: nearest

[pass]
vec4 fragment()
{
    return texture(_MainTex, uv) * color * _Color;
}
