name: ShadowReplace
tag: Cutout
cull: none

[pass]
vec4 fragment()
{
    if (texture(_MainTex, uv).a < 0.5)
        discard;
    return vec4(1.0);
}
