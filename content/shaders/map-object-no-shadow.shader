name: tarsk/Terrain/Diffuse no Shadow, tarsk/Terrain/Diffuse Build no Shadow, tarsk/Terrain/Aircraft no Shadow
bends: yes
mips: nearest

[vertex]
void vertex()
{
    mapObjectVertex();
    shadeMapObject();
}

[pass]
vec4 fragment() { return vec4(textured().rgb, 1.0); }
