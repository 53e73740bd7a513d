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
    hidden = color.a <= 0.0;
    uv.x -= fract(vertexNormal.x * _RepeatsPerUnit * _Time);
}

[pass]
vec4 fragment()
{
    vec4 result = texture(_MainTex, uv) * color * _Color;
    return vec4(applyMapFog(result.rgb), result.a);
}
