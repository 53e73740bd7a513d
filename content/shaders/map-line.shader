// The strip along which an army marches: its texture runs at the speed in the normal's x.
name: tarsk/Terrain/March Line
tag: Transparent
queue: 2900
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
void vertex() { uv.x -= vertexNormal.x * _Time; }

[pass]
vec4 fragment()
{
    vec4 seen = texture(_MainTex, uv) * colour * _Color;
    return vec4(hazy(seen.rgb), seen.a);
}
