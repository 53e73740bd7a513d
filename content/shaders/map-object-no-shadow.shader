name: tarsk/Terrain/Diffuse no Shadow, tarsk/Terrain/Diffuse Build no Shadow, tarsk/Terrain/Aircraft no Shadow
bends: yes

[vertex]
void vertex() { mapObjectVertex(); }

[pass]
vec4 fragment()
{
    return vec4(shadeMapObject((texture(_MainTex, uv) * _Color).rgb), 1.0);
}
