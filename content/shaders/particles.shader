name: Particles/Alpha
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes
mips: nearest

[pass]
vec4 fragment()
{
    vec4 result = texture(_MainTex, uv) * color * _Color;
    return vec4(applyFog(result.rgb), result.a);
}
