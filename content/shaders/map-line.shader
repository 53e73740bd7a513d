// The strip along which an army marches: its texture runs at the speed in the normal's x.
name: tarsk/Terrain/March Line
tag: Transparent
queue: 2900
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
uniform float _RepeatsPerUnit = 1.0;               // of the texture along the line

void vertex()
{
    hidden = colour.a <= 0.0;
    uv.x -= fract(vertexNormal.x * _RepeatsPerUnit * _Time);
}

[pass]
vec4 fragment()
{
    vec4 seen = texture(_MainTex, uv) * colour * _Color;
    return vec4(hazy(seen.rgb), seen.a);
}
