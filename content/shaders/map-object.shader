// What stands on the map: trees and rocks, buildings, marching vehicles. It casts a flat shadow.
name: tarsk/Terrain/Diffuse, tarsk/Terrain/Diffuse Build, tarsk/Terrain/Aircraft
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

[vertex]
void vertex()
{
    mapObjectVertex();
    // A shadow needs no normal, so it carries the height above the shadow's plane.
    normal.y = worldPos.y - _ShadowHight;
    worldPos = shadowOf(worldPos);
}

[pass]
blend: multiply
depth: test
once: yes
vec4 fragment()
{
    // Yards lie below that plane, and so do pooled objects: they cast none.
    if (normal.y < 0.0)
        discard;
    return vec4(vec3(1.0 - _Deepness), 1.0);
}
