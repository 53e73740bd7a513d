name: Lit Cutout
tag: Cutout
queue: 2450
cull: none

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * colour * _Color;
    if (surface.a < 0.5)
        discard;
    return vec4(airy(lit(surface.rgb)), 1.0);
}
