name: Lit Transparent
tag: Transparent
queue: 3000
blend: alpha
depth: test

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * color * _Color;
    return vec4(applyFog(lit(surface.rgb)), surface.a);
}
