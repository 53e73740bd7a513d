name: Lit

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * colour * _Color;
    return vec4(airy(lit(surface.rgb)), 1.0);
}
