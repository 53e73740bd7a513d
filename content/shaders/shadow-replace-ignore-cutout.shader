name: ShadowReplaceIgnore
tag: Cutout
cull: none

[vertex]
void vertex() { worldPos.y -= max(origin.y, 0.0); }

[pass]
vec4 fragment()
{
    if (texture(_MainTex, uv).a < 0.5)
        discard;
    return vec4(1.0);
}
