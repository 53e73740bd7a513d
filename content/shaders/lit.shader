name: Lit

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * color * _Color;
    return vec4(applyFog(lit(surface.rgb)), 1.0);
}
