name: Particles/Alpha
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes

[pass]
vec4 fragment()
{
    vec4 seen = texture(_MainTex, uv) * colour * _Color;
    return vec4(airy(seen.rgb), seen.a);
}
