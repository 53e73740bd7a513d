name: tarsk/Terrain/Transparent no Shadow
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
void vertex() { hidden = color.a <= 0.0; }

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * _Color;
    return vec4(shadeMapObject(surface.rgb), surface.a * color.a);
}
