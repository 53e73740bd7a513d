name: Lit Cutout
tag: Cutout
queue: 2450
blend: cutout
cull: none

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * color * _Color;
    // The texture's soft edge, made as narrow as a pixel.
    float covered = (surface.a - 0.5) / max(fwidth(surface.a), 0.001) + 0.5;
    if (covered <= 0.0)
        discard;
    return vec4(applyFog(lit(surface.rgb)), covered);
}
