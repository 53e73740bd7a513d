// Marks that lie on the land, such as a territory's edge.
name: tarsk/Terrain/Marker
tag: Transparent
queue: 2800
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
void vertex() { hidden = color.a <= 0.0; }

[pass]
vec4 fragment()
{
    vec4 result = texture(_MainTex, uv) * color * _Color;
    return vec4(applyMapFog(result.rgb), result.a);
}
